/*
 * Checks that `send` resolves with a failure instead of rejecting, both when the server refuses
 * the file and when there is no access token. The fake provider reads `token` at each call, so a
 * test can still change it after the setup.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { wait } from '../../core/time/wait';
import { CommonProvider } from '../../session/common-provider';
import { FileUpload } from './file-upload';

describe('FileUpload', () => {
  let token: string | undefined;
  let files: FileUpload;

  beforeEach(() => {
    token = 'T';
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: CommonProvider, useValue: { getUserAccessToken: () => Promise.resolve(token) } },
      ],
    });
    files = TestBed.inject(FileUpload);
  });

  it('returns the status with which the server refused a file', async () => {
    const sent = files.send(new File([], 'a.pdf'), 'jordan');
    // `send` awaits the token before it posts, so the request doesn't exist until pending promises
    // have run.
    await wait(0);
    const [request] = TestBed.inject(HttpTestingController).match(() => true);
    request!.flush('', { status: 413, statusText: 'Payload Too Large' });
    expect(await sent).toMatchObject({ status: 413, statusText: 'Payload Too Large' });
  });

  it('returns a lost connection if the access token cannot be renewed', async () => {
    // `send` returns before it posts, so there is no request to answer here.
    token = undefined;
    expect(await files.send(new File([], 'a.pdf'), 'jordan')).toMatchObject({ status: 0 });
  });
});
