/*
 * Checks in which order departments come back and when a refusal is shown. The first test answers
 * through a bare `call` stub, the second through shared fakes that log their steps.
 */
import { TestBed } from '@angular/core/testing';
import { fakes, refused } from '../../../testing/fakes';
import { HttpService } from '../../core/http/http.service';
import { Facilities } from './facilities';

describe('Facilities', () => {
  it('sorts the departments by name, even if some have none', async () => {
    // A null name and a missing one both compare as an empty text, so these two rows come before
    // "Cardiology".
    const departments = [{ departmentId: 'Surgery' }, { departmentId: null }, { departmentId: 'Cardiology' }, {}];
    const call = () => Promise.resolve({ end: 'answered', value: { departments } });
    TestBed.configureTestingModule({ providers: [{ provide: HttpService, useValue: { call } }] });
    const sorted = await TestBed.inject(Facilities).getCustomerDepartmentsIds('CUS1');
    expect(sorted?.map(({ departmentId }) => departmentId || '')).toEqual(['', '', 'Cardiology', 'Surgery']);
  });

  it.each([
    [true, ['No access']],
    [false, []],
  ])('says why its requests are refused only if the user needs the answers now: %s', async (isAskedFor, told) => {
    const app = fakes();
    app.answers = [refused({ detail: 'No access' })];
    TestBed.configureTestingModule({ providers: app.providers });
    const facilities = TestBed.inject(Facilities);
    await facilities.getCustomerDepartmentsIds('CUS1', undefined, isAskedFor);
    // `splice(0)` also empties the log. Otherwise the steps of this call would still precede those
    // of the next one, and `slice(1)` would leave too much.
    expect(app.steps.splice(0).slice(1)).toEqual(told);
    await facilities.getCustomerLocationsByOid('LOC1', 'Plan_a_Visit', isAskedFor);
    expect(app.steps.slice(1)).toEqual(told);
  });
});
