/*
 * Tests `PolicyFiles` from the request to what the user ends up seeing. Opened files and alerts
 * are written to the same `shown` array, so one comparison proves both what appeared and that
 * nothing else did. The tests steer the fakes through `answer`, the server's reply, and `isHere`,
 * whether the user is still on the page.
 */
import { TestBed } from '@angular/core/testing';
import { CallResult, HttpService } from '../../core/http/http.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { DocumentProvider } from '../document-provider';
import { PolicyFiles } from './policy-files';

describe('PolicyFiles', () => {
  let answer: CallResult<unknown>;
  const call = vi.fn<HttpService['call']>();
  /** What the user sees. */
  let shown: string[];
  let isHere: boolean;
  let files: PolicyFiles;

  beforeEach(() => {
    shown = [];
    isHere = true;
    // Reads `answer` at the time of the call, so a test can assign it after this setup and change
    // it between two calls.
    call.mockReset().mockImplementation(() => Promise.resolve(answer as CallResult<never>));
    const documents: Partial<DocumentProvider> = {
      // Joins the content, the type and the name into one string, in the order in which the viewer
      // receives them.
      openPolicyDocumentLink: (...file) => Promise.resolve(void shown.push(file.join(' | '))),
    };
    const ui: Partial<UiHelperService> = {
      showAlert: (message = '') => shown.push(message),
      // Runs the work directly, so `open` settles only after the file has been shown.
      whileLoading: (work) => work(),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Arrivals, useValue: { stay: () => () => isHere } },
        { provide: HttpService, useValue: { call } },
        { provide: DocumentProvider, useValue: documents },
        { provide: UiHelperService, useValue: ui },
      ],
    });
    files = TestBed.inject(PolicyFiles);
  });

  const open = () => files.open('REP1', { docDefOid: 'D', vendorOid: 'V', templateOid: 'T' });

  // Covers a name with several dots, one with none, and no name at all.
  it.each([
    ['code.of.conduct.pdf', 'code.of.conduct'],
    ['conduct', ''],
    [null, ''],
  ])('opens "%s" under the name "%s"', async (name, base) => {
    answer = { end: 'answered', value: { theFile: 'JVBERi0x', theFileMimeType: 'application/pdf', name } };
    await open();
    // The parameters go out as one encoded string. `customerOid` is not in it because `open` was
    // called without one.
    expect(call.mock.lastCall).toEqual([
      expect.objectContaining({ url: '/users/REP1/policies/metadata' }),
      'docDefOid=D&vendorOid=V&templateOid=T&docType=DTMPL',
    ]);
    expect(shown).toEqual([`JVBERi0x | application/pdf | ${base}`]);
  });

  // Both forms must reach the viewer as the same content, so the CDATA wrapper and the line break
  // inside it have to be removed.
  it.each(['JVBERi0x', '<![CDATA[JVBE\nRi0x]]>'])('opens an emergency policy that comes as %j', async (content) => {
    const CustomerConfigDoc = { name: 'masks.pdf', docFileContent: content };
    answer = { end: 'answered', value: { ContentType: 'application/pdf', CustomerConfigDoc } };
    await files.openEmergencyPolicy('D');
    expect(shown).toEqual(['JVBERi0x | application/pdf | masks']);
  });

  it('leaves it to the viewer to say that a file is empty', async () => {
    answer = { end: 'answered', value: { theFile: null, theFileMimeType: null, name: null } };
    await open();
    answer = { end: 'answered', value: { ContentType: null, CustomerConfigDoc: { name: null, docFileContent: null } } };
    await files.openEmergencyPolicy('D');
    // Two openings with three empty parts each: null has become an empty string, and the viewer
    // was still called.
    expect(shown).toEqual([' |  | ', ' |  | ']);
  });

  it.each([open, () => files.openEmergencyPolicy('D')])(
    'opens no file if the user has left the page (%#)',
    async (tap) => {
      // An empty reply still counts as answered and would open the viewer, so only `isHere` can be
      // what stops it.
      answer = { end: 'answered', value: {} };
      isHere = false;
      await tap();
      expect(shown).toEqual([]);
    },
  );

  // The first code has a text of its own. The second falls back to the `longMessage` of the
  // failure.
  it.each([
    ['5030', /^The associated policy document is unavailable\. .* 800-555-0100$/],
    ['1', /^Not here$/],
  ])('says why an emergency policy with the error %s does not open', async (errorCode, message) => {
    answer = { end: 'refused', failure: { errorCode, longMessage: 'Not here', shortMessage: '' } };
    await files.openEmergencyPolicy('D');
    expect(shown).toEqual([expect.stringMatching(message)]);
  });
});
