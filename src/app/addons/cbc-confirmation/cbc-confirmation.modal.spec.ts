/*
 * Tests the confirmation modal through its rendered page, with the server, the picker and the
 * modal's dismissal faked. open() creates it with the given inputs and profile, then a test picks
 * states, taps buttons and compares the requests in around.steps and the answers in closed. Each
 * test has to call open() first, because the fixture and both records are made there.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../testing/fakes';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { Pickers } from '../../kit/pickers';
import { CbcConfirmationModal } from './cbc-confirmation.modal';

/**
 * The oid and the refId differ, so a mix-up of the two shows in the expected attributes.
 */
const newYork = { oid: 'A33', refId: '33', name: 'New York' };
const abroad = { oid: 'A99', refId: '99', name: 'International' };

describe('the questions before a background check', () => {
  let around: Fakes;
  let fixture: ComponentFixture<CbcConfirmationModal>;
  // Holds what each dismissal was called with: [] means that the modal is still open, [undefined]
  // that it was closed without an answer.
  let closed: unknown[];
  let picked: object;

  async function open(inputs: object = {}, profile: Partial<UserProfile> = {}): Promise<void> {
    around = fakes();
    // Has to be set before the component is created, because its constructor asks for the states
    // at once.
    around.answers = [answered([newYork, abroad])];
    closed = [];
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        around.providers,
        { provide: IonModalToken, useValue: { dismiss: (answer: unknown) => closed.push(answer) } },
        { provide: Pickers, useValue: { pickRow: () => Promise.resolve(picked) } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann', oid: 'REP1', ...profile });
    fixture = TestBed.createComponent(CbcConfirmationModal);
    // The inputs are set after the constructor has run, yet in time for the code that reads them
    // once the states have arrived.
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    // Drops what the loading left behind, so that the tests see just the results of their own
    // taps.
    around.steps = [];
  }

  const page = () => fixture.nativeElement as HTMLElement;
  const goOn = () => [...page().querySelectorAll('ion-button')].at(-1)!;
  const answers = () => [...page().querySelectorAll<HTMLInputElement>('input[type=radio]')];
  async function pick(row: number, state: object): Promise<void> {
    // Set before the click, because the faked picker reads it at the moment the row opens it.
    picked = state;
    page().querySelectorAll<HTMLElement>('ion-item')[row]!.click();
    await fixture.whenStable();
  }

  // The last two picks hide the question and bring it back with the other row. The answer given in
  // between must be gone, so the button is disabled again although both states are chosen.
  it('ask about an SSN only if a state is "International", and forget the answer otherwise', async () => {
    await open();
    expect(goOn().disabled).toBe(true);
    await pick(0, newYork);
    await pick(1, newYork);
    expect([goOn().disabled, answers().length]).toEqual([false, 0]);
    await pick(1, abroad);
    expect([goOn().disabled, answers().length]).toEqual([true, 2]);
    answers()[0]!.click();
    await fixture.whenStable();
    expect(goOn().disabled).toBe(false);
    await pick(1, newYork);
    await pick(0, abroad);
    expect(goOn().disabled).toBe(true);
  });

  // An empty status means that there is no registration yet, so one is posted with the user's oid
  // in the body. With 'expired' one exists and is updated by a put, which names the user in its
  // path and not in the body.
  it.each([
    ['', 'post /compliance/background-registration', 'REP1'],
    ['expired', 'put /compliance/background-status/users/REP1', undefined],
  ])('save that a user has no SSN if their check has the status "%s"', async (featureStatus, request, userOid) => {
    await open({ featureStatus, sorRefId: 99, sopRefId: 33, intlRep: true });
    // State 99 is "International" and intlRep is true, so "no" is already chosen when the modal
    // opens.
    expect(answers().map(({ checked }) => checked)).toEqual([false, true]);
    goOn().click();
    await fixture.whenStable();
    const body = { type: 'CBC', intlRep: true, sorRefId: '99', sopRefId: '33', acknowledged: false };
    const [sent] = around.steps as [string, { userOid?: string }][];
    expect(sent).toMatchObject([request, body]);
    expect(sent![1].userOid).toBe(userOid);
    expect(closed).toEqual([expect.objectContaining({ refresh: true })]);
  });

  it('stay open if the server refuses to save that', async () => {
    await open({ sorRefId: 99, sopRefId: 33, intlRep: true });
    around.answers = [refused({ detail: 'Try again at night' })];
    goOn().click();
    await fixture.whenStable();
    expect([around.steps.at(-1), closed]).toEqual(['Try again at night', []]);
  });

  const inPackage = { bgoCbcInDiamondPackage: true };
  // An order without payment needs the package, a free slot and a state that costs nothing extra.
  // In the second case the attribute A33 is the oid of New York, the state of residence, so the
  // user has to pay in spite of the package.
  it.each<[string, Partial<UserProfile>, object, string]>([
    ['a package', inPackage, { bgoCbcSlotAvailability: true }, 'invokeSaveOrder'],
    [
      'a package, but in a state that costs extra',
      inPackage,
      { bgoCbcSlotAvailability: true, attributeVersions: [{ attributeOid: 'A33' }] },
      'continueBillingNavigation',
    ],
    ['a package that is used up', inPackage, {}, 'continueBillingNavigation'],
    ['no package', {}, { bgoCbcSlotAvailability: true }, 'continueBillingNavigation'],
  ])('lead to an order or to the payment for a user with %s', async (_, profile, inputs, way) => {
    // One id is a number and the other a text, and both must find New York.
    await open({ sorRefId: 33, sopRefId: '33', featureStatus: 'pass', ...inputs }, profile);
    goOn().click();
    const states = { sorAttributeOid: 'A33', sorRefId: '33', sopRefId: '33' };
    const selectedCbcAddonAttributes = { type: 'CBC', userOid: 'REP1', status: 'pass', intlRep: false, ...states };
    expect(closed).toEqual([{ [way]: true, selectedCbcAddonAttributes }]);
  });

  it('lead to nothing if the user cancels', async () => {
    await open({ sorRefId: 33, sopRefId: 33 });
    page().querySelector<HTMLElement>('ion-footer ion-button')!.click();
    expect(closed).toEqual([undefined]);
  });
});
