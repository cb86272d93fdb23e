/*
 * Runs DocumentProvider against a phone held in memory: `disk` replaces the file system, and the
 * single list `shown` collects alerts, analytics events and viewed documents, so one comparison
 * checks content and order together. The fakes read `answer`, `isHere` and `shown` when they are
 * called, so a test can set them after the provider has been created. EventsService isn't
 * replaced, and tests subscribe to it to see when the app announces that the user is leaving.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { EventsService } from '../core/events/events.service';
import { CallResult, HttpService } from '../core/http/http.service';
import { Arrivals } from '../core/ui/arrivals';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { Device } from '../platform/device';
import { FileViewer } from '../platform/file-viewer';
import { Files } from '../platform/files';
import { DocumentProvider } from './document-provider';

const pdf = 'application/pdf';
/**
 * Matches the start of the alert. The brackets hold the extension if the provider knows one for
 * the type, otherwise the type itself. The cast lets the matcher stand in a list of strings.
 */
const refusal = (type: string) => expect.stringContaining(`This (${type}) file cannot be viewed`) as string;

describe('DocumentProvider', () => {
  // The provider keeps this very object once it is injected, so a test has to change its
  // properties; assigning a new object later would have no effect.
  let device: { os: Device['os']; osVersion: string };
  /** Contents by path. */
  let disk: Map<string, string>;
  /** What the user saw and analytics received, in order. */
  let shown: string[];
  let documents: DocumentProvider;
  let answer: CallResult<Blob>;
  let isHere: boolean;
  // Created once for all tests, so `beforeEach` has to reset it, or calls from an earlier test
  // would still be recorded.
  const call = vi.fn<(entry: { url: string }, request: string) => Promise<CallResult<Blob>>>();

  beforeEach(() => {
    device = { os: 'ios', osVersion: '17.2' };
    disk = new Map();
    shown = [];
    isHere = true;
    // Reads `answer` at the time of the call. A fixed return value would capture it before the
    // test has set it.
    call.mockReset().mockImplementation(() => Promise.resolve(answer));
    const files: Partial<Files> = {
      // Ends in a slash like the real directories, because the provider appends folder names
      // directly.
      directory: (name) => Promise.resolve(`/${name}/`),
      // Stores the decoded text, so the tests also prove that base64 was decoded before writing.
      write: async (path, content) => void disk.set(path, await content.text()),
      // The slash after `path` limits the deletion to files inside the folder. Removing
      // "/Data/svTemp" leaves "/Documents/2024-03-05/1.pdf" alone.
      removeFolder: (path) =>
        Promise.resolve([...disk.keys()].forEach((file) => file.startsWith(`${path}/`) && disk.delete(file))),
    };
    // Looks for the file one step later than it is called. If the next document deleted the folder
    // before this one was shown, the content would be missing and the viewer would reject.
    const viewer: FileViewer['open'] = async (path, type) => {
      await Promise.resolve();
      const content = disk.get(path);
      if (content === undefined) throw new Error('No such file');
      shown.push(`${type}: ${content}`);
    };
    const ui: Partial<UiHelperService> = {
      showAlert: (message = '') => shown.push(message),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Device, useFactory: () => device },
        { provide: Files, useValue: files },
        { provide: FileViewer, useValue: { open: viewer } },
        { provide: Arrivals, useValue: { stay: () => () => isHere } },
        { provide: HttpService, useValue: { call } },
        { provide: UiHelperService, useValue: ui },
        {
          provide: AnalyticsService,
          useValue: {
            trackRequestEvent: (name: string) => shown.push(name),
            trackSuccessEvent: (name: string) => shown.push(name),
          },
        },
      ],
    });
    // Keeps the output quiet, since the provider logs the failures that some tests provoke.
    vi.spyOn(console, 'error').mockReturnValue();
    documents = TestBed.inject(DocumentProvider);
  });

  describe('badges', () => {
    // Android's directory depends on the major version: "8.1.0" parses to 8 and goes to Data,
    // "7.1.2" parses to 7 and goes to External. A missing version parses to NaN, which is not <=
    // 7, so it goes to Data.
    it.each([
      ['ios', '17.2', '/Documents/'],
      ['android', '13', '/Data/'],
      ['android', '8.1.0', '/Data/'],
      ['android', '7.1.2', '/External/'],
      ['android', '', '/Data/'],
    ] as const)('are kept on %s %s in %s', async (os, osVersion, directory) => {
      Object.assign(device, { os, osVersion });
      expect(await documents.storageDirectory()).toBe(directory);
    });

    it('can be reopened from the visit', async () => {
      // The slash and "#" each become a hyphen, while dots, spaces and underscores stay: "../A#1
      // b_2" turns into "..-A-1 b_2". Writing and `badgePath` have to clean the number in the same
      // way, or the badge couldn't be found again.
      const visit = { badgeDir: '2024-03-05', badgeNumber: '../A#1 b_2' };
      await documents.writeCDataDocument(btoa('badge'), pdf, visit.badgeNumber, visit.badgeDir);
      expect([...disk]).toEqual([['/Documents/2024-03-05/..-A-1 b_2.pdf', 'badge']]);
      await documents.openFile(await documents.badgePath(visit), pdf);
      expect(shown).toEqual([`${pdf}: badge`]);
    });

    // The first row has a known type and fails while decoding, so the alert names the extension.
    // The second fails before decoding because its type has no extension, so the alert names the
    // type.
    it.each([
      ['a text that is not base64', '<html>', pdf, '.pdf'],
      ['an unknown type', btoa('new'), 'image/png', 'image/png'],
    ])('are not written for %s, and the user is told', async (_, content, type, named) => {
      // A file from an earlier save has to survive: the content is decoded before `write` is
      // called, so a bad text never reaches the disk.
      disk.set('/Documents/2024-03-05/1.pdf', 'old');
      await expect(documents.writeCDataDocument(content, type, '1', '2024-03-05')).rejects.toThrow();
      expect(shown).toEqual([refusal(named)]);
      expect([...disk.values()]).toEqual(['old']);
    });
  });

  it('opens documents one after another, and keeps only the last file', async () => {
    // All four start without waiting for each other, and the provider's queue puts them in order.
    // "Broken" fails in the middle and "Picture" is refused, yet neither holds up the last one.
    await Promise.all([
      documents.openPolicyDocumentLink(btoa('one'), pdf, 'One'),
      documents.openPolicyDocumentLink('<html>', pdf, 'Broken'),
      documents.openPolicyDocumentLink(btoa('png'), 'image/png', 'Picture'),
      documents.openByteArrayDocument(new TextEncoder().encode('two'), 'text/plain', 'Two/2'),
    ]);
    expect(shown).toEqual([`${pdf}: one`, refusal('.pdf'), refusal('image/png'), 'text/plain: two']);
    // Each write empties the folder first, so "One.pdf" is gone. The slash in "Two/2" becomes a
    // hyphen, and the extension comes from the type.
    expect([...disk.keys()]).toEqual(['/Data/svTemp/Two-2.txt']);
  });

  it('deletes the last opened document, but not the badges', async () => {
    await documents.writeCDataDocument(btoa('badge'), pdf, '1', '2024-03-05');
    // Not awaited, so the deletion is requested while the document is still being opened. It has
    // to queue behind the opening, or the file would be written after the folder was emptied and
    // would remain.
    const opened = documents.openPolicyDocumentLink(btoa('one'), pdf, 'One');
    await documents.forgetOpened();
    await opened;
    expect([...disk.values()]).toEqual(['badge']);
  });

  it('announces that the user leaves the app before a badge opens', async () => {
    // The event has to come before the viewer opens; the shared list shows the order.
    TestBed.inject(EventsService).subscribe('user:dependantAppOpened', () => shown.push('away'));
    await documents.writeCDataDocument(btoa('badge'), pdf, '1', '2024-03-05');
    await documents.openFile(await documents.badgePath({ badgeDir: '2024-03-05', badgeNumber: '1' }), pdf);
    expect(shown).toEqual(['away', 'application/pdf: badge']);
  });

  it("names the phone's app store if no viewer opens, and doesn't reject", async () => {
    device.os = 'android';
    // Nothing was written at this path, so the viewer rejects. `openFile` names the type it was
    // given rather than an extension, hence "(application/pdf)" in the alert.
    await documents.openFile('/gone.pdf', pdf);
    expect(shown).toEqual([expect.stringMatching(/\(application\/pdf\).*Google Play Store/)]);
  });

  describe('attachments', () => {
    it('open under the name of their key, and replace the document opened before', async () => {
      await documents.openPolicyDocumentLink(btoa('policy'), pdf, 'Policy');
      // Drops what opening the policy has recorded. The file itself stays on the disk, so the last
      // check can show that it is replaced.
      shown = [];
      TestBed.inject(EventsService).subscribe('user:dependantAppOpened', (opened) =>
        shown.push(`away: ${String(opened)}`),
      );
      // The viewer must receive "image/jpeg" alone, so the part from the semicolon on has to be
      // cut off.
      answer = { end: 'answered', value: new Blob(['scan'], { type: 'image/jpeg;charset=utf-8' }) };
      await documents.getAttachmentBlob('7', '../key', '9');
      // The server gets the key unchanged; cleaning applies to the file name only, where "../key"
      // becomes "..-key".
      expect(call).toHaveBeenCalledWith(
        expect.objectContaining({ url: '/users/7/documents' }),
        'mongoKey=../key&action=PREVIEW&customerOid=9',
      );
      expect(shown).toEqual(['getAttachmentReq', 'getAttachmentSuccess', 'away: true', 'image/jpeg: scan']);
      expect([...disk]).toEqual([['/Data/svTemp/..-key.pdf', 'scan']]);
    });

    it('are not opened if the user has left the page', async () => {
      answer = { end: 'answered', value: new Blob(['scan'], { type: pdf }) };
      // Whether the user is still here is asked after the answer has arrived, so the request and
      // its success are still tracked and only the viewer stays closed.
      isHere = false;
      await documents.getAttachmentBlob('7', 'key');
      expect(shown).toEqual(['getAttachmentReq', 'getAttachmentSuccess']);
    });

    // A refusal adds an event and an alert. Without a connection, the provider itself adds nothing
    // and opens nothing.
    it.each<[CallResult<Blob>, string[]]>([
      [{ end: 'refused', failure: 'Not yours' }, ['getAttachmentError', 'Not yours']],
      [{ end: 'offline' }, []],
    ])('are not opened after %j, and a refusal is explained', async (end, events) => {
      answer = end;
      await documents.getAttachmentBlob('7', 'key');
      expect(shown).toEqual(['getAttachmentReq', ...events]);
    });

    // Attachments go to the viewer even if their type has no known extension, unlike policy
    // documents, which are refused beforehand.
    it.each([
      [pdf, '.pdf'],
      ['image/tiff', 'image/tiff'],
    ])('of type %s are called %s if no viewer opens them', async (type, named) => {
      answer = { end: 'answered', value: new Blob(['scan'], { type }) };
      // Makes writing do nothing, so the viewer finds no file and rejects.
      vi.spyOn(disk, 'set').mockImplementation(() => disk);
      await documents.getAttachmentBlob('7', 'key');
      expect(shown.at(-1)).toEqual(refusal(named));
    });
  });
});
