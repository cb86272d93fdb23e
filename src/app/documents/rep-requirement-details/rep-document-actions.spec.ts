import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { HttpService } from '../../core/http/http.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { DocumentCapture } from '../document-capture';
import { DocumentMetaDataSummary, DocumentSeriesType } from '../document-details';
import { DocumentProvider } from '../document-provider';
import { RepRequirement } from '../rep-requirement';
import { SelectedRepDetails } from '../selected-rep-details';
import { RepDocumentActions } from './rep-document-actions';
import { RepRequirementArrival } from './rep-requirement-requests';

describe('RepDocumentActions', () => {
  /** What happened, in its order. */
  let steps: string[];
  let answers: (boolean | undefined)[];
  let actions: RepDocumentActions;

  beforeEach(() => {
    [steps, answers] = [[], []];
    const step = <T>(name: string, result: T): Promise<T> => {
      steps.push(name);
      return Promise.resolve(result);
    };
    const whileLoading = async (_: string, work: () => Promise<void>) => {
      await work();
      steps.push('loader gone');
    };
    const call = ({ reqType, url }: HttpServiceConfig) => step(`${reqType} ${url}`, { end: 'answered', value: {} });
    TestBed.configureTestingModule({
      providers: [
        { provide: Arrivals, useValue: { url: signal('/here'), open: (url: string) => step(url, true) } },
        { provide: DocumentCapture, useValue: { takePicture: () => step('picture', 'data:') } },
        {
          provide: DocumentProvider,
          useValue: { getAttachmentBlob: (...of: string[]) => step(of.join(' '), undefined) },
        },
        { provide: HttpService, useValue: { call } },
        { provide: Questions, useValue: { ask: ({ header }: { header: string }) => step(header, answers.shift()) } },
        { provide: UiHelperService, useValue: { whileLoading } },
        { provide: UserProfileRefreshService, useValue: { authSvUserProfileCC: () => step('profile', {}) } },
      ],
    });
    actions = TestBed.inject(RepDocumentActions);
  });

  const arrivalOf = (selectedDocument: RepRequirement): RepRequirementArrival => ({
    ...{ selectedDocument, userOid: 'REP1', vendorOid: 'VEN1', docType: 'document' },
    selectedRep: { customerOid: 'CUS1' } as SelectedRepDetails,
  });
  const listed = { documentOid: 'OLD', docMongoKey: 'old' };

  it('go by the document that is stored now, whatever the list has said', async () => {
    vi.useFakeTimers();
    answers = [true];
    const reply = { DocumentMetaDataSummary: { docOid: 'NEW', docMongoKey: 'new' }, DocumentSeriesType: [] };
    await actions.carryOut('view', arrivalOf(listed), reply);
    const deleted = actions.carryOut('delete', arrivalOf(listed), reply);
    await vi.advanceTimersByTimeAsync(1500);
    await deleted;
    expect(steps).toEqual([
      ...['REP1 new CUS1', 'Confirmation', 'delete /users/REP1/documents/NEW?vendorOid=VEN1'],
      ...['/provider-menu/rep-search', 'loader gone'],
    ]);
  });

  const series = [{ code: 'A', description: '', subdescription: '3' }];
  const form = { docMongoKey: 'a,b', effectiveDateVisible: true };
  const companys = { templateDocCategoryCode: 'OPVC', templateAutoAssignable: true };
  const [pictures, metadata] = ['/document-rep-image-selection', '/document-rep-upload-metadata'];
  it.each<[string, RepRequirement, DocumentMetaDataSummary, DocumentSeriesType[], typeof answers, string[]]>([
    ['with a new file', {}, form, [], [true], ['Confirmation', 'picture', pictures]],
    ['beside its file', {}, form, [], [false], ['Confirmation', metadata]],
    ['beside the files of a series, which all stay', {}, form, series, [], [metadata]],
    ['with a first file', {}, {}, [], [], ['picture', pictures]],
    ['not beside a file with nothing to fill in', {}, { docMongoKey: 'a' }, [], [false], ['Confirmation', 'profile']],
    ['not beside a photo', { documentTemplateOid: 'BADGE_PHOTO-Rep' }, form, [], [false], ['Confirmation']],
    ['not for everybody without a warning', companys, form, [], [false], ['Alert']],
  ])('edit a document %s', async (_, requirement, details, DocumentSeriesType, given, expected) => {
    answers = given;
    await actions.carryOut('edit', arrivalOf(requirement), { DocumentMetaDataSummary: details, DocumentSeriesType });
    expect(steps).toEqual(expected);
  });
});
