/*
 * Runs RegistrationStatusHelper against fakes that record what they are asked to show or open in
 * one shared list. A test calls showComplianceErrorMessage and compares the list, which proves the
 * calls, their arguments and their order together. The first tests check which kind of message a
 * refusal gets; the last one checks what follows from the user's choice in it.
 */
import { TestBed } from '@angular/core/testing';
import { MessageModalResult, Messages } from '../../core/messages/messages';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../purchase/pricing.service';
import { RegistrationStatusHelper } from './registration-status-helper';

const account = { customerOid: 'CUS2', customerCompanyName: 'Mercy', vendorRepOid: 'VR1' };
/** The request for the registration's status, which opens the health system's questions or agreements. */
const request = {
  selectedIdns: [],
  customerOid: 'CUS2',
  companyName: 'Mercy',
  repOid: 'VR1',
  origin: 'registeredAccounts',
};

describe('RegistrationStatusHelper', () => {
  // A message is recorded as [code, parameters], a plain alert as its bare text, and a
  // registration request or opened page as [name, ...arguments].
  let steps: unknown[];
  // What the user picks in the message. With undefined, the helper stops after showing it.
  let choice: MessageModalResult | undefined;
  let helper: RegistrationStatusHelper;

  beforeEach(() => {
    steps = [];
    choice = undefined;
    const step =
      (name: string) =>
      (...details: unknown[]) =>
        steps.push([name, ...details]);
    // Reads `choice` at the time of the call, so a test can still set it after this setup.
    const openMessage = (...message: unknown[]) => Promise.resolve((steps.push(message), choice));
    TestBed.configureTestingModule({
      providers: [
        { provide: Messages, useValue: { openMessage } },
        { provide: PricingService, useValue: { getRegistrationStatus: step('registration') } },
        { provide: Arrivals, useValue: { open: step('open') } },
        {
          provide: UiHelperService,
          useValue: { showConfirmAlert: ({ message }: { message: string }) => steps.push(message) },
        },
      ],
    });
    helper = TestBed.inject(RegistrationStatusHelper);
  });

  // Only 5096 and CM_7039 get a document part. The first row finds "PREVENT" in any case, skips
  // one character and keeps "Flu shot expired". The second has no such word, and the third has it
  // under another code, so both give an empty text.
  it.each([
    ['5096', 'Access denied. PREVENT-Flu shot expired', 'Flu shot expired'],
    ['CM_7039', 'Access denied', ''],
    ['5142', 'Prevent-Flu shot expired', ''],
  ])('explains the refusal %s "%s"', async (errorCode, longMessage, documentError) => {
    await helper.showComplianceErrorMessage({ errorCode, longMessage, shortMessage: '' }, account);
    const message = { customerName: 'Mercy', repOid: 'VR1', content: longMessage, documentError };
    expect(steps).toEqual([[errorCode, { message }]]);
  });

  it('explains a refusal that is not about the registration, even if there is none', async () => {
    const error = { errorCode: '5186', longMessage: 'Sorry', shortMessage: '' };
    await helper.showComplianceErrorMessage(error, { ...account, vendorRepOid: undefined });
    expect(steps).toMatchObject([['5186', { message: { content: 'Sorry' } }]]);
  });

  // 8001 is in neither list of known codes. 5143 is in one, but counts only together with a
  // `vendorRepOid`.
  it.each([
    ['8001', account],
    // Without a registration, there is no next step to open.
    ['5143', { ...account, vendorRepOid: undefined }],
  ])('only shows the message of the server for %s with %j', async (errorCode, about) => {
    await helper.showComplianceErrorMessage({ errorCode, longMessage: 'Sorry', shortMessage: '' }, about);
    expect(steps).toEqual(['Sorry']);
  });

  // The refusal is 5142 in every row, so the next step depends on the code in the user's choice
  // alone.
  it.each<[MessageModalResult | undefined, unknown[]]>([
    [{ errorCode: '5142', repOid: 'VR1' }, ['registration', request]],
    [{ errorCode: '5132', repOid: 'VR1' }, ['registration', request]],
    [{ errorCode: '5143', repOid: 'VR1' }, ['open', '/registration-user-relationship', { selectedAccount: account }]],
    [{ errorCode: '5186', repOid: 'VR1' }, []],
    [undefined, []],
  ])('opens the next step after %j', async (result, next) => {
    choice = result;
    await helper.showComplianceErrorMessage({ errorCode: '5142', longMessage: '', shortMessage: '' }, account);
    // The first entry is the message itself, so an empty `next` means that nothing was opened
    // after it.
    expect(steps.slice(1)).toEqual(next.length ? [next] : []);
  });
});
