/*
 * Runs `DocumentActions` against fakes that write down their calls, so that a test can compare the
 * whole order of questions, requests and opened pages with a list. The variables at the top hold
 * the answers of the fakes, and `beforeEach` resets them before the service is injected. The
 * consent to an upload is always given here and leaves no step. Deletes run on a fake clock,
 * because the service waits before it opens the previous page.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { stayAt } from '../../../testing/fakes';
import { Arrivals } from '../../core/ui/arrivals';
import { Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { DocumentCapture } from '../document-capture';
import { DocumentDetails, DocumentMetaDataSummary } from '../document-details';
import { DocumentActions, RequirementArrival } from './document-actions';
import { DocumentConsent } from './document-consent';
import { RequirementRequests } from './requirement-requests';

describe('DocumentActions', () => {
  // The address that the faked `stay` watches. A test sets another one to let the user leave the
  // page.
  const url = signal('/document-requirement-details');
  /** What happened, in order. */
  let steps: string[];
  /** The user's answer to whether the document is to be deleted. */
  let isUnwanted: boolean;
  // The reply of the faked delete request; false means that the document is still there.
  let isDeleted: boolean;
  /** The user's answer to whether the stored file is to be replaced. */
  let isReplaced: boolean | undefined;
  /** What the last page was opened with. */
  let handed: object | undefined;
  let actions: DocumentActions;

  beforeEach(() => {
    steps = [];
    isUnwanted = true;
    isDeleted = true;
    isReplaced = false;
    url.set('/document-requirement-details');
    // The name is written down when the fake is called, not when its promise settles, so `steps`
    // shows the order of the calls.
    const step = <T>(name: string, result: T): Promise<T> => {
      steps.push(name);
      return Promise.resolve(result);
    };
    const yes = () => Promise.resolve(true);
    const arrivals: Partial<Arrivals> = {
      stay: stayAt(url),
      // An opened page appears among the steps as its address. What it was given is kept apart in
      // `handed`.
      open: (address, records) => {
        handed = records;
        return step(address, true);
      },
      back: () => step('back', true),
    };
    // Puts a step before and after the work, so a page opened while the loader is showing stands
    // between the two.
    const whileLoading = async (work: () => Promise<void>) => {
      steps.push('loader');
      await work();
      steps.push('loader gone');
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Arrivals, useValue: arrivals },
        {
          provide: DocumentConsent,
          useValue: {
            toUpload: yes,
            // Leaves no step, so the lists expected after a delete begin with the loader.
            toDelete: () => Promise.resolve(isUnwanted),
            toRenew: () => step('renew?', true),
          },
        },
        {
          provide: RequirementRequests,
          useValue: { delete: () => step('delete', isDeleted), accounts: () => step('accounts', []) },
        },
        { provide: Modals, useValue: { open: () => step('modal', undefined) } },
        { provide: DocumentCapture, useValue: { takePicture: () => step('picture', 'data:') } },
        { provide: Questions, useValue: { ask: () => step('replace?', isReplaced) } },
        { provide: UiHelperService, useValue: { whileLoading } },
      ],
    });
    actions = TestBed.inject(DocumentActions);
  });

  const reply = (details: DocumentMetaDataSummary = {}): DocumentDetails => ({
    DocumentMetaDataSummary: details,
    DocumentSeriesType: [],
  });

  describe('after a delete', () => {
    beforeEach(() => void vi.useFakeTimers());

    // The delete is started without waiting for it, then the clock is moved by the 1500 ms that
    // the service waits. Awaiting it first would hang, since the fake clock doesn't move by
    // itself.
    async function remove(arrival: Partial<RequirementArrival> = {}): Promise<string[]> {
      const over = actions.carryOut('delete', { selectedDocument: {}, ...arrival }, reply());
      await vi.advanceTimersByTimeAsync(1500);
      await over;
      return steps;
    }

    it.each([
      [{ accountsFrom: 'accountSpecific' }, '/account-specific-documents'],
      [{ returnUrl: '/supplier-menu/documents' }, '/supplier-menu/documents'],
      // The renewal's page was opened from that of the expiring document.
      [{ accountsFrom: 'accountSpecific', isRenewalDocument: true }, '/account-specific-documents'],
    ])('keep the loader from %j until the previous page is open', async (arrival, way) => {
      expect(await remove(arrival)).toEqual(['loader', 'delete', way, 'loader gone']);
    });

    it('stay on the page if the document could not be deleted', async () => {
      isDeleted = false;
      expect(await remove()).toEqual(['loader', 'delete', 'loader gone']);
    });

    it('open no other page if the user has left', async () => {
      // The user leaves after 1000 ms, when the document is deleted but the wait of 1500 ms isn't
      // over. The check after the wait must then stop the navigation.
      setTimeout(() => url.set('/login'), 1000);
      expect(await remove()).toEqual(['loader', 'delete', 'loader gone']);
    });
  });

  it('delete nothing if the user cancels', async () => {
    isUnwanted = false;
    await actions.carryOut('delete', { selectedDocument: {} }, reply());
    expect(steps).toEqual([]);
  });

  it('list the accounts only if the user is still on the page', async () => {
    const viewAccounts = () => actions.carryOut('viewAccounts', { selectedDocument: {} }, reply());
    await viewAccounts();
    // The call has already asked for the accounts when the address changes, but its answer is
    // handled only at the `await` below. That gives a second "accounts" without a second "modal".
    const late = viewAccounts();
    url.set('/elsewhere');
    await late;
    expect(steps).toEqual(['accounts', 'modal', 'accounts']);
  });

  // Null counts as no renewal yet, whereas an empty object is already one and skips the question.
  it.each<[string, DocumentMetaDataSummary, string[]]>([
    ['after a question the first time', { renewalDocSummary: null }, ['renew?']],
    ['without a question the next time', { renewalDocSummary: {} }, []],
  ])('renew a document %s', async (_, details, asked) => {
    await actions.carryOut('renew', { selectedDocument: {} }, reply(details));
    expect(steps).toEqual([...asked, '/renewal-document-details']);
  });

  it('replace the chosen dose, even the first one', async () => {
    isReplaced = true;
    const series = { code: 'FLU', description: '', subdescription: '3' };
    const stored = { ...reply({ docSeriesType: 'FLU', docMongoKey: 'a,b' }), DocumentSeriesType: [series] };
    // Dose 0 is falsy, so a truthiness check along the way would lose it. It has to arrive as
    // `attachmentCount` 0.
    await actions.carryOut('edit', { selectedDocument: {} }, stored, { series, dose: 0 });
    expect(handed).toMatchObject({ serialUploadDocumentDetails: { attachmentCount: 0, documentMongoKey: 'a,b' } });
  });

  const form = { docMongoKey: 'k', effectiveDateVisible: true };
  // The columns are the title, the details, the template's id, the answer about replacing the
  // file, and the expected steps. The answers false and undefined differ: after a "no" the form
  // may open, but without an answer nothing does. In the second row there is no file, so the
  // question isn't asked and the answer has no effect.
  it.each<[string, DocumentMetaDataSummary, string, boolean | undefined, string[]]>([
    ['with a new file', form, '', true, ['replace?', 'picture', '/document-image-selection']],
    ['with a first file', { effectiveDateVisible: true }, '', false, ['picture', '/document-image-selection']],
    ['without replacing its file', form, '', false, ['replace?', '/document-upload-metadata']],
    ['not at all if the file stays and there is no form', { docMongoKey: 'k' }, '', false, ['replace?']],
    ['not at all if a badge photo stays', form, 'BADGE_PHOTO-Rep', false, ['replace?']],
    ['not at all if the session ends', form, '', undefined, ['replace?']],
  ])('edit a document %s', async (_, details, templateOid, answer, expected) => {
    isReplaced = answer;
    await actions.carryOut('edit', { selectedDocument: { templateOid } }, reply(details));
    expect(steps).toEqual(expected);
  });
});
