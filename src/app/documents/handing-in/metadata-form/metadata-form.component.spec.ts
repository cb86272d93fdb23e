/*
 * Renders the real form component and drives it through its DOM, then checks what reaches the
 * mocked `handIn` and `amend`. A test calls `open` first, because the required `arrival` input has
 * no value before that. Typing, submitting and clicking rows follow, with a wait for the fixture
 * to settle before the page is read. The mocks, `picked`, `fixture` and `page` are shared;
 * `beforeEach` renews all but `picked`, so a test that opens the date picker sets it first.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { OfferedDays, Pickers } from '../../../kit/pickers';
import { DocumentMetaDataSummary } from '../../document-details';
import { DocumentActor } from '../document-actor';
import { DocumentUploads } from '../document-uploads';
import { MetadataArrival, MetadataFormComponent } from './metadata-form.component';

const actor: Partial<DocumentActor> = {
  savesZero: false,
  track: () => undefined,
  confirm: () => Promise.resolve(true),
};
const selectedImages = [{ name: 'data:' }];

describe('the document form', () => {
  const handIn = vi.fn<DocumentUploads['handIn']>();
  const amend = vi.fn<DocumentUploads['amend']>();
  /** The day that the user picks, if it is offered. */
  let picked: string;
  let fixture: ComponentFixture<MetadataFormComponent>;
  let page: HTMLElement;

  beforeEach(() => {
    // Acts like a picker that doesn't offer days before `min`: such a day gives undefined, as if
    // nothing was chosen. ISO days sort as text in the order of time. Without a `min` the default
    // '' applies, and no text is less than that.
    const pickDate = (_: string, { min = '' }: OfferedDays) => Promise.resolve(picked < min ? undefined : picked);
    // The reset also drops the mocked result, so it has to be set again. Clearing the calls lets
    // each test count from zero.
    for (const save of [handIn, amend]) save.mockReset().mockResolvedValue();
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: DocumentUploads, useValue: { handIn, amend } },
        { provide: Pickers, useValue: { pickDate } },
      ],
    });
    createForm();
  });

  // Separate from `beforeEach` because a test also uses it to come back to the form after leaving
  // it. `arrival` isn't set here, so `open` has to follow.
  function createForm(): void {
    fixture = TestBed.createComponent(MetadataFormComponent);
    page = fixture.nativeElement as HTMLElement;
    fixture.componentRef.setInput('actor', actor);
  }

  async function open(documentDetails: DocumentMetaDataSummary, file: Partial<MetadataArrival>): Promise<void> {
    fixture.componentRef.setInput('arrival', { documentDetails, ...file });
    await fixture.whenStable();
  }
  // Uses the first `ion-input`, so the tests that type show a single text field. The events come
  // in a user's order. `focusout` can't be left out, because an amount gets its final format only
  // when its field is left.
  async function type(text: string): Promise<void> {
    const field = page.querySelector('ion-input')!;
    field.dispatchEvent(new FocusEvent('focusin', { bubbles: true }));
    field.value = text;
    field.dispatchEvent(new CustomEvent('ionInput', { bubbles: true }));
    field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
    await fixture.whenStable();
  }
  async function submit(): Promise<void> {
    // Unlike `submit()`, `requestSubmit()` fires the submit event, which the form needs to run its
    // validation and its action.
    page.querySelector('form')!.requestSubmit();
    await fixture.whenStable();
  }
  const isDisabled = () => fixture.componentInstance.isDisabled();

  it('saves a stored document only if something has changed', async () => {
    await open({ minimumValueVisible: true, docMinimumValue: 1500 }, { docMongoKey: 'k' });
    expect(isDisabled()).toBe(true);
    await type('2000');
    expect([page.querySelector('ion-input')!.value, isDisabled()]).toEqual(['$2,000.00', false]);
    // The stored 1500 is shown as "$1,500.00". Both sides are compared in that format, so typing
    // "1500" takes back the change and disables the form again.
    await type('1500');
    expect(isDisabled()).toBe(true);
    await type('1600');
    await submit();
    expect(amend).toHaveBeenCalledExactlyOnceWith(actor, 'k', { minimumValue: 1600 });
  });

  // A second point ends the number, so "1.000.000" is 1. Commas are dropped, so "1000,50" is
  // 100050. Parentheses mean a negative amount. "0" stays as typed and isn't sent, since this
  // actor has `savesZero: false`.
  it.each([
    ['1.000.000', '$1.00', { minimumValue: 1 }],
    ['1000,50', '$100,050.00', { minimumValue: 100050 }],
    ['(250)', '-$250.00', { minimumValue: -250 }],
    ['0', '0', {}],
  ])('shows the amount "%s" as it is saved: %s', async (typed, shown, saved) => {
    await open({ minimumValueVisible: true }, { selectedImages });
    await type(typed);
    expect(page.querySelector('ion-input')!.value).toBe(shown);
    await submit();
    expect(handIn).toHaveBeenCalledExactlyOnceWith(actor, selectedImages, saved);
  });

  it('keeps what was typed while the user goes back for another picture', async () => {
    const details = { sigNameVisible: true, docSigName: 'Lee' };
    await open(details, { selectedImages });
    await type('Kim');
    const shown: unknown[] = [];
    // Anywhere else, the details have been loaded again.
    for (const next of [details, { ...details }]) {
      // Destroying the form files its values under the details object itself. The first round
      // passes that same object and finds "Kim"; the second passes an equal copy, which is a
      // different key, so the stored "Lee" is shown.
      fixture.destroy();
      createForm();
      await open(next, { selectedImages });
      shown.push(page.querySelector('ion-input')!.value);
    }
    expect(shown).toEqual(['Kim', 'Lee']);
  });

  // Without a `docMongoKey` the form needs no change before it is sent, so it is disabled only
  // while a submission is running.
  it('can hand in the same new pictures again', async () => {
    await open({ sigNameVisible: true, docSigName: 'Lee' }, { selectedImages });
    expect(isDisabled()).toBe(false);
    await submit();
    await submit();
    expect([isDisabled(), handIn.mock.calls]).toEqual([
      false,
      Array(2).fill([actor, selectedImages, { sigName: 'Lee' }]),
    ]);
  });

  it('saves nothing if the user cancels, but can be sent again', async () => {
    // Only the first question is answered with no. The submission then ends before `handIn`, and
    // the form stays usable for the second attempt.
    const confirm = vi.fn<DocumentActor['confirm']>().mockResolvedValueOnce(false).mockResolvedValue(true);
    fixture.componentRef.setInput('actor', { ...actor, confirm });
    await open({}, { selectedImages });
    await submit();
    expect(handIn).not.toHaveBeenCalled();
    await submit();
    expect(handIn).toHaveBeenCalledOnce();
  });

  it('offers days in the past, but not as the expiration date', async () => {
    await open({ effectiveDateVisible: true, expirationDateVisible: true }, { selectedImages });
    picked = '2020-03-04';
    for (const row of page.querySelectorAll<HTMLElement>('app-value-row ion-item')) {
      row.click();
      await fixture.whenStable();
    }
    // Both rows were clicked with the same day. The effective date has no `min` and takes it; the
    // expiration date starts from today, so its picker returns nothing and no value follows its
    // label.
    expect(page.textContent.match(/\w+ Date|[\d/]+/g)).toEqual(['Effective Date', '03/04/2020', 'Expiration Date']);
  });

  it.each<[string, DocumentMetaDataSummary, shown: string]>([
    [
      'a date',
      { docDateVisible: true, docDateRequired: true, sigNameVisible: true, sigNameRequired: true },
      'required',
    ],
    ['a text', { sigNameVisible: true, sigNameRequired: true, ackVisible: true }, 'Signature Name'],
    ['the acknowledgement', { sigNameVisible: true, ackVisible: true }, 'Acknowledgement'],
  ])('brings the first thing into view that is missing: %s', async (_, details, shown) => {
    const scroll = vi.spyOn(Element.prototype, 'scrollIntoView');
    await open(details, { selectedImages });
    await submit();
    // `contexts` holds the element that each call was made on. A list with one entry also proves
    // that the page scrolls once, even if several things are missing. With no field in error, the
    // switch is the element found.
    expect(scroll.mock.contexts.map((element) => (element as Element).textContent)).toEqual([
      expect.stringContaining(shown),
    ]);
  });

  it('shows an error until it is corrected', async () => {
    // The days lie far ahead so that the rule against past expiration dates stays out of the way
    // and only the order of the two dates is at fault.
    const dates = { docEffectiveDate: '2998-05-02', docExpirationDate: '2998-05-01' };
    await open({ effectiveDateVisible: true, expirationDateVisible: true, ...dates }, { selectedImages });
    const message = 'Effective Date cannot be greater than Expiration Date';
    // The dates are invalid from the start, but the message appears only after an attempt to
    // submit.
    expect(page.textContent).not.toContain(message);
    await submit();
    expect([handIn.mock.calls.length, page.textContent.includes(message)]).toEqual([0, true]);
    // The same day as the expiration date is enough, because only a later effective date is
    // refused.
    picked = '2998-05-01';
    page.querySelector<HTMLElement>('app-value-row ion-item')!.click();
    await vi.waitFor(() => expect(page.textContent).not.toContain(message));
    await submit();
    expect(handIn).toHaveBeenCalledOnce();
  });

  it('requires a visible acknowledgement, but no hidden field', async () => {
    // `sigNameRequired` has no effect without `sigNameVisible`: a hidden field is left out of
    // validation. So only the acknowledgement blocks the first attempt.
    await open({ ackVisible: true, defName: 'Flu', sigNameRequired: true }, { selectedImages });
    await submit();
    expect(handIn).not.toHaveBeenCalled();
    const toggle = page.querySelector('ion-toggle')!;
    toggle.checked = true;
    toggle.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
    await submit();
    expect(handIn).toHaveBeenCalledExactlyOnceWith(actor, selectedImages, { acknowledgement: true });
  });
});
