/*
 * Checks which requests a save sends, in which order, and whether it then opens the accounts. Each
 * case queues the server's answers and compares the steps that the fakes have recorded, so a list
 * without "accounts" at its end means that the user stays on the page.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes, refused } from '../../../testing/fakes';
import { CallResult } from '../../core/http/http.service';
import { newAgreements } from './agreement-steps';
import { AgreementsSaving } from './agreements-saving';

const account = { customerOid: 'C1', customerCompanyName: 'Northfield', vendorRepOid: 'VR1' };

describe('AgreementsSaving', () => {
  let app: Fakes;
  beforeEach(() => {
    app = fakes('/registration-agreements');
    TestBed.configureTestingModule({ providers: app.providers });
  });

  // The columns are the title, the registration status, the queued answers and the expected steps.
  // "Completed" needs a single answer, because no audit is sent.
  it.each<[string, string | undefined, CallResult<unknown>[], string[]]>([
    ['succeeds', undefined, [answered()], ['saveVendorRepAgreement', 'saveUserRegistrationStatus', 'accounts']],
    ['succeeds without an audit', 'Completed', [answered()], ['saveVendorRepAgreement', 'accounts']],
    [
      'succeeds even if the audit is refused',
      undefined,
      [answered(), refused()],
      ['saveVendorRepAgreement', 'saveUserRegistrationStatus', 'accounts'],
    ],
    [
      'stays if the audit gets no answer',
      undefined,
      [answered(), { end: 'reported' }],
      ['saveVendorRepAgreement', 'saveUserRegistrationStatus'],
    ],
    ['stays if the agreements are not saved', undefined, [{ end: 'offline' }], ['saveVendorRepAgreement']],
  ])('%s, with the registration status "%s"', async (_, repRegistration, answers, expected) => {
    app.answers = answers;
    await TestBed.inject(AgreementsSaving).save({ ...account, repRegistration }, newAgreements());
    // Keeps the last part of each address, for requests and opened pages alike.
    expect(app.steps.map((step) => (step as string[])[0]!.split('/').at(-1))).toEqual(expected);
  });
});
