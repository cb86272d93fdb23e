/*
 * Checks what Representative sends, asks and opens, with fakes in place of navigation, questions
 * and the photo service. The fakes log their calls to one shared list, steps, so a test can
 * compare both what happened and in which order. Replies to questions are taken from the queue in
 * answers, which a test fills before it calls confirm. The login profile and analytics are the
 * real services.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { stayAt } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { RepAccount } from '../../session/registration/rep-account';
import { DocumentRequirement } from '../requirement';
import { SaveDocumentMetadataRequest } from './document-actor';
import { HandInArrival, Representative } from './representative';

/**
 * A series of three doses: the subdescription holds the number, which complete sends as the
 * attachmentCount.
 */
const series = { attachmentCount: 0, docSeriesType: 'A', subdescription: '3', documentMongoKey: '' };
const account = { customerOid: 'CUS1' } as RepAccount;
const request: SaveDocumentMetadataRequest = {
  templateOid: 'T',
  docDefOid: 'D',
  docMongoKey: 'K',
  documentDetail: { userOid: 'REP1', vendorOid: 'VEN1', name: 'Flu' },
};

describe('a representative who hands in a document', () => {
  const url = signal('/here');
  let steps: unknown[];
  let answers: (boolean | undefined)[];
  let representative: Representative;

  beforeEach(() => {
    steps = [];
    answers = [];
    // The signal is created once for the whole suite, so it is put back before each test.
    url.set('/here');
    // push returns the new length, which is at least 1, so this resolves with true.
    const open = (address: string, records?: object) => Promise.resolve(!!steps.push([address, records]));
    const ask = ({ message }: { message: string }) => {
      // 18 characters are enough to tell the questions apart, and keep the tests independent of
      // the rest of the wording.
      steps.push(message.slice(0, 18));
      // An empty queue gives undefined, which confirm takes for a cancelled question.
      return Promise.resolve(answers.shift());
    };
    // The length that push returns is truthy, so the result is 'offline'.
    const getUserBadgePhoto = () => Promise.resolve(steps.push('photo') && 'offline');
    TestBed.configureTestingModule({
      providers: [
        Representative,
        { provide: Arrivals, useValue: { stay: stayAt(url), open } },
        { provide: Questions, useValue: { ask } },
        { provide: BadgePhotoService, useValue: { getUserBadgePhoto } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1', vendorOid: 'VEN1' });
    representative = TestBed.inject(Representative);
  });

  function open(arrival: Partial<HandInArrival>): void {
    // Representative reads these records without a check, so they must exist. The empty dose
    // details mean that there is no series.
    const nothing = { selectedDocument: {}, documentDetails: {}, serialUploadDocumentDetails: {} };
    representative.open({ ...nothing, ...arrival }, { component: 'Test' });
  }

  // The fourth column tells undefined from null: a first document has no id at all, while a first
  // renewal has an explicit null. In the last row the id is that of the stored renewal, NEXT, but
  // the parent is still OLD.
  it.each<[string, DocumentRequirement, boolean, string | null | undefined, object]>([
    ['a first document', { documentOid: null }, false, undefined, {}],
    ['a replacement', { documentOid: 'OLD' }, false, 'OLD', {}],
    ['a first renewal', { documentOid: 'OLD' }, true, null, { renewableDocument: true, parentDocOid: 'OLD' }],
    [
      'a replaced renewal',
      { documentOid: 'OLD', renewalDocSummary: { documentOid: 'NEXT' } },
      true,
      'NEXT',
      { renewableDocument: true, parentDocOid: 'OLD' },
    ],
  ])('sends the right ids for %s', (_, selectedDocument, isRenewalDocument, oid, added) => {
    open({ selectedDocument, isRenewalDocument });
    expect(representative.requirement().oid).toBe(oid);
    expect(representative.complete(request)).toEqual({ ...request, ...added });
  });

  it.each([
    ['docName', { docName: 'My shot', templateName: 'Flu' }, 'My shot'],
    ['templateName', { docName: '', templateName: 'Flu' }, 'Flu'],
  ])('names a document by its %s', (_, selectedDocument, name) => {
    open({ selectedDocument });
    expect(representative.requirement().name).toBe(name);
  });

  // The answer false means one dose, true the entire series, and undefined a cancel. For the
  // entire series the key is repeated for each of the three doses, so K becomes K,K,K.
  it.each<[string, (boolean | undefined)[], boolean, string]>([
    ['a single dose', [false], true, 'K'],
    ['the entire series', [true], true, 'K,K,K'],
    ['neither, after a cancel', [undefined], false, ''],
  ])('is asked what a file proves: %s', async (_, given, isReady, docMongoKey) => {
    open({ serialUploadDocumentDetails: series });
    answers = given;
    expect(await representative.confirm({})).toBe(isReady);
    const keys = { docSeriesType: 'A', attachmentCount: '3', docMongoKey };
    // After a cancel nothing is to be sent, so the request is not compared.
    if (isReady) expect(representative.complete(request)).toEqual({ ...request, ...keys });
  });

  // Two questions can follow each other: first whether the date is right, then what the file
  // proves. A no to the first ends it, so the second is not logged. The false in the first row
  // answers the second question, and still counts as ready.
  it.each([
    [[true, false], true, ['The Effective Date', 'Does the uploaded ']],
    [[false], false, ['The Effective Date']],
  ])('is asked to confirm a vaccine that was not in use at the time: %j', async (given, isReady, asked) => {
    const documentSeriesTypes = [{ code: 'A', description: 'monovalent', subdescription: '3' }];
    open({ serialUploadDocumentDetails: series, documentSeriesTypes });
    answers = given;
    expect(await representative.confirm({ effectiveDate: '04/01/2023' })).toBe(isReady);
    expect(steps).toEqual(asked);
  });

  // The last column is the logged call of open: the address and the records handed to the page.
  it.each<[string, Partial<HandInArrival>, unknown[]]>([
    ['all documents', {}, ['/supplier-menu/documents', { popFrom: 'Common', refreshPage: true }]],
    [
      "an account's documents",
      { accountsFrom: 'accountSpecific', selectedFromAccount: account, tabFrom: 'Optional' },
      [
        '/account-specific-documents',
        { selectedDocument: account, accountsFrom: 'accountSpecific', popFrom: 'Optional' },
      ],
    ],
    ['the series', { serialUploadDocumentDetails: series }, ['/document-requirement-details', undefined]],
  ])('returns to %s after a save', async (_, arrival, way) => {
    const selectedDocument: DocumentRequirement = {};
    open({ ...arrival, selectedDocument });
    await representative.leave('document', 'NEW');
    expect(steps).toEqual([way]);
    // The new id is written into the requirement just for a series. In the other rows both sides
    // are undefined.
    expect(selectedDocument.documentOid).toBe(arrival.serialUploadDocumentDetails && 'NEW');
  });

  it('reloads a new photo, and returns to the documents even if that fails', async () => {
    open({});
    await representative.leave('photo');
    // The photo comes first in the log, because leave waits for it before it opens the page. The
    // fake's 'offline' does not stop it.
    expect(steps).toEqual(['photo', ['/supplier-menu/documents', expect.anything()]]);
  });

  it('does not send the values of the form to analytics', () => {
    const track = vi.spyOn(TestBed.inject(AnalyticsService), 'trackRequestEvent');
    open({});
    // The date and the name are added to the request so that the exact comparison below would fail
    // if they were passed on.
    const documentDetail = { ...request.documentDetail, effectiveDate: '04/01/2023', sigName: 'Dr. Lee' };
    representative.trackSave({ ...request, documentDetail }, 'K');
    const ids = { documentMongoKey: 'K', templateOid: 'T', docDefOid: 'D', userOid: 'REP1', vendorOid: 'VEN1' };
    expect(track).toHaveBeenCalledExactlyOnceWith('Document_Save_MetaData', ids);
  });
});
