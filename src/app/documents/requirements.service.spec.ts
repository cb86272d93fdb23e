import { TestBed } from '@angular/core/testing';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { RequirementsService } from './requirements.service';

describe('RequirementsService', () => {
  // Read when a call is made, not when the stub is created, so a test can change it between two
  // loads.
  let answer: CallResult<unknown>;
  let asked: string[];
  let requirements: RequirementsService;

  beforeEach(() => {
    asked = [];
    const call = ({ url }: HttpServiceConfig, query: string) => {
      asked.push(`${url}?${query}`);
      return Promise.resolve(answer);
    };
    TestBed.configureTestingModule({ providers: [{ provide: HttpService, useValue: { call } }] });
    // Without an `oid` in the profile, `load` would return undefined before asking anything.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann', oid: 'REP1' });
    requirements = TestBed.inject(RequirementsService);
  });

  const begin = '/users/REP1/requirements?includeBackgroundCheck=false&page=';
  // Page 0 must be sent as 1 and page 2 as 3. Every case passes "CUS1", but a query for "common"
  // alone must leave it out.
  it.each([
    ['common', 0, `${begin}1&size=20&docTypes=common`],
    ['common', 2, `${begin}3&size=20&docTypes=common`],
    ['common,account', 0, `${begin}1&size=20&docTypes=common,account&customerOids=CUS1`],
    ['optional', 1, `${begin}2&size=20&docTypes=optional&customerOids=CUS1`],
  ] as const)('asks for %s requirements by the number of their page: %i', async (docTypes, page, query) => {
    answer = { end: 'answered', value: { requirements: [{ docWhat: 'HIPAA' }], totalRecords: 41 } };
    const loaded = await requirements.load(docTypes, page, 'CUS1');
    // One comparison covers both sides: exactly one request was made, and the total is the
    // server's 41 although only one row came back.
    expect([asked, loaded]).toEqual([[query], { rows: [{ docWhat: 'HIPAA' }], total: 41 }]);
  });

  // An answer without a value is an empty page, while a refusal gives undefined, so callers can
  // tell the two apart.
  it('distinguishes an empty list from one that could not be loaded', async () => {
    answer = { end: 'answered', value: null };
    expect(await requirements.load('common', 0)).toEqual({ rows: [], total: 0 });
    answer = { end: 'refused', failure: '' };
    expect(await requirements.load('common', 0)).toBeUndefined();
  });
});
