/*
 * The tests render the page with fakes and check its text or the recorded steps after a tap.
 * `show` sets the answers before it creates the component, because the page asks for its list as
 * soon as it is entered. The answers are used up in order, one per request.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../testing/fakes';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { BackgroundChecksListPage } from './background-checks-list.page';

const open = { name: 'NSOR', typeCode: 'NSOR', nsorStatus: 'EXPIRED', nsorPurchased: true };

describe('the page of the screenings', () => {
  let around: Fakes;
  let fixture: ComponentFixture<BackgroundChecksListPage>;

  const text = () => (fixture.nativeElement as HTMLElement).textContent;
  // The zero wait gives the faked answers a turn to arrive, and `whenStable` then waits until the
  // page has been rendered.
  async function settled(): Promise<void> {
    await wait(0);
    await fixture.whenStable();
  }
  async function show(...answers: Fakes['answers']): Promise<void> {
    around = fakes('/background-checks', { returnUrl: '/supplier-menu/accounts' });
    around.answers = answers;
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), around.providers] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann', oid: 'REP1' });
    fixture = TestBed.createComponent(BackgroundChecksListPage);
    await settled();
  }
  async function tap(name: string): Promise<void> {
    const buttons = (fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('ion-item, ion-button');
    [...buttons].find(({ textContent }) => textContent.trim() === name)!.click();
    await settled();
  }

  it('keeps the old list if a later one is refused, and offers to reload', async () => {
    const unknown = { name: 'NSOR', typeCode: 'NSOR' };
    // The answers belong to the first load, the first reload, the second visit and the last
    // reload. `unknown` has no status at all, and since only null becomes 'incomplete', the page
    // says that no requirement was found.
    await show(refused(), answered([unknown]), refused(), answered([open]));
    expect(text()).toContain('Please reload');
    await tap('Reload');
    expect(text()).not.toMatch(/reload|No Requirement Found/i);
    around.enter();
    await settled();
    expect(text()).toMatch(/NSOR.*No Requirement Found/s);
    await tap('Reload');
    expect(text()).toContain('Expired');
  });

  it.each([
    ['opens its details', answered([{ typeCode: 'CBC' }, open]), ['modal', { selectedDocument: open }]],
    ['says why the details are refused', refused({ detail: 'Closed at night' }), 'Closed at night'],
    ['reports an error if there are no details', answered([]), expect.stringContaining('Something went wrong')],
  ])('after a tap on a screening, %s', async (_, answer, expected) => {
    // The list takes this answer and the tap takes the next one. The last two steps are therefore
    // the request for the details and what came of it.
    await show(answered([open]));
    around.answers = [answer];
    await tap('Expired');
    const query = 'userOid=REP1&typeCode=NSOR&bcStatus=EXPIRED';
    expect(around.steps.slice(-2)).toEqual([`get /compliance/background-checks/details ${query}`, expected]);
  });

  it('opens no details over another page', async () => {
    await show(answered([open]));
    // `tooLate` delivers the answer when the user is no longer on the page, so two requests are
    // recorded and no modal.
    around.answers = [around.tooLate(answered([open]))];
    await tap('Expired');
    expect(around.steps).toEqual([expect.any(String), expect.stringContaining('typeCode=NSOR')]);
  });
});
