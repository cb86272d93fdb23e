/*
 * Checks which steps RepDocumentActions takes to view, delete and edit a document, and in which
 * order. The fakes and the stubbed services write into one list, around.steps, while around.taps
 * holds the buttons that the user presses in the questions. Deleting waits between its request and
 * the way back, so those tests run on fake timers.
 */
import { TestBed } from '@angular/core/testing';
import { fakes, Fakes } from '../../../testing/fakes';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { DocumentCapture } from '../document-capture';
import { DocumentMetaDataSummary, DocumentSeriesType } from '../document-details';
import { DocumentProvider } from '../document-provider';
import { RepRequirement } from '../rep-requirement';
import { SelectedRepDetails } from '../selected-rep-details';
import { RepDocumentActions } from './rep-document-actions';
import { RepRequirementArrival } from './rep-requirement-requests';

describe('RepDocumentActions', () => {
  let around: Fakes;
  let actions: RepDocumentActions;

  // Each test gets its own fakes, so steps and taps don't carry over.
  beforeEach(() => {
    around = fakes('/here');
    // Notes the call in the same list as the fakes and resolves at once, which makes the order
    // across services comparable.
    const step = <T>(name: string, result: T): Promise<T> => {
      around.steps.push(name);
      return Promise.resolve(result);
    };
    TestBed.configureTestingModule({
      providers: [
        around.providers,
        { provide: DocumentCapture, useValue: { takePicture: () => step('picture', 'data:') } },
        {
          provide: DocumentProvider,
          useValue: { getAttachmentBlob: (...of: string[]) => step(of.join(' '), undefined) },
        },
        { provide: UserProfileRefreshService, useValue: { authSvUserProfileCC: () => step('profile', {}) } },
      ],
    });
    actions = TestBed.inject(RepDocumentActions);
  });

  /** Leaves out the texts of questions and the records passed to pages. */
  const steps = () => around.steps.map((step) => String(Array.isArray(step) ? step[0] : step).split(':')[0]);

  // No routerNavigation is given, so the way back leads to the default page,
  // /provider-menu/rep-search.
  const arrivalOf = (selectedDocument: RepRequirement): RepRequirementArrival => ({
    selectedDocument,
    userOid: 'REP1',
    vendorOid: 'VEN1',
    docType: 'document',
    selectedRep: { customerOid: 'CUS1' } as SelectedRepDetails,
  });
  // The ids as the list knows them. A test tells by OLD or NEW whether an id came from the list or
  // from the reply.
  const listed = { documentOid: 'OLD', docMongoKey: 'old' };

  // The reply wins twice: its key "new" is opened rather than "old", and its docOid NEW is deleted
  // rather than OLD.
  it('use the document that is stored now, even if the list has an older one', async () => {
    vi.useFakeTimers();
    // One tap is enough, since viewing asks nothing and deleting asks once.
    around.taps = ['Continue'];
    const reply = { DocumentMetaDataSummary: { docOid: 'NEW', docMongoKey: 'new' }, DocumentSeriesType: [] };
    await actions.carryOut('view', arrivalOf(listed), reply);
    // Not awaited yet: the deletion waits 1500 ms on the fake clock, which only the next line
    // moves on.
    const deleted = actions.carryOut('delete', arrivalOf(listed), reply);
    await vi.advanceTimersByTimeAsync(1500);
    await deleted;
    expect(steps()).toEqual([
      'REP1 new CUS1',
      'Confirmation',
      'delete /users/REP1/documents/NEW?vendorOid=VEN1',
      'back /provider-menu/rep-search',
    ]);
  });

  // The tapped key "renewal" wins over "expiring", the key of the document itself.
  it('open the upload that was tapped', async () => {
    const reply = { DocumentMetaDataSummary: { docMongoKey: 'expiring' }, DocumentSeriesType: [] };
    await actions.openFile(arrivalOf(listed), reply, { key: 'renewal' });
    expect(steps()).toEqual(['REP1 renewal CUS1']);
  });

  // The reply has no docOid here, so the id OLD from the list is deleted. The template type CBC
  // ends up in the request as well. After Cancel neither the request nor the way back may follow.
  it.each([
    [
      'once the user has confirmed',
      'Continue',
      ['delete /users/REP1/documents/OLD?vendorOid=VEN1&templateType=CBC', 'back /provider-menu/rep-search'],
    ],
    ['not at all if the user cancels', 'Cancel', []],
  ])('delete a background check %s', async (_, button, expected) => {
    vi.useFakeTimers();
    around.taps = [button];
    const check = arrivalOf({ ...listed, templateType: 'CBC' });
    const over = actions.carryOut('delete', check, { DocumentMetaDataSummary: {}, DocumentSeriesType: [] });
    await vi.advanceTimersByTimeAsync(1500);
    await over;
    expect(steps()).toEqual(['Confirmation', ...expected]);
  });

  // One entry is enough to make the reply a dose series.
  const series = [{ code: 'A', description: '', subdescription: '3' }];
  // A stored file together with a visible field, so there is both something to replace and a form
  // to open.
  const form = { docMongoKey: 'a,b', effectiveDateVisible: true };
  // Both values are needed for the warning: the category makes it a company document, and the flag
  // makes it a shared one.
  const companys = { templateDocCategoryCode: 'OPVC', templateAutoAssignable: true };
  const [pictures, metadata] = ['/document-rep-image-selection', '/document-rep-upload-metadata'];
  // The columns are the title, the requirement, the details, the series, the button pressed and
  // the expected steps. A question counts as one step under its header, so "Confirmation" is the
  // question about replacing the file and "Alert" the warning about a shared document. The badge
  // photo has a form too, yet "No" ends the edit there.
  it.each<[string, RepRequirement, DocumentMetaDataSummary, DocumentSeriesType[], string, string[]]>([
    ['with a new file', {}, form, [], 'Yes', ['Confirmation', 'picture', pictures]],
    ['without replacing its file', {}, form, [], 'No', ['Confirmation', metadata]],
    ['without replacing the files of a series', {}, form, series, '', [metadata]],
    ['with a first file', {}, {}, [], '', ['picture', pictures]],
    [
      'not at all if the file stays and there is no form',
      {},
      { docMongoKey: 'a' },
      [],
      'No',
      ['Confirmation', 'profile'],
    ],
    ['not at all if a badge photo stays', { documentTemplateOid: 'BADGE_PHOTO-Rep' }, form, [], 'No', ['Confirmation']],
    ['of the whole company only after a warning', companys, form, [], 'Cancel', ['Alert']],
  ])('edit a document %s', async (_, requirement, details, DocumentSeriesType, button, expected) => {
    around.taps = [button];
    await actions.carryOut('edit', arrivalOf(requirement), { DocumentMetaDataSummary: details, DocumentSeriesType });
    expect(steps()).toEqual(expected);
  });
});
