/*
 * Checks that a missing special file doesn't end the search, whether the platform reports it as a
 * 404 response or as a rejected fetch.
 */
import { HttpRequest, HttpResponse } from '@angular/common/http';
import { mockBackEnd } from './mock-back-end';

describe('the canned back end', () => {
  const request = new HttpRequest('GET', 'https://api.sentrova.example/profile/v1/users/REP1/accounts?type=inactive');

  it.each([
    ['in a browser and on Android', () => Promise.resolve(new Response('', { status: 404 }))],
    ['on an iPhone', () => Promise.reject(new TypeError('Load failed'))],
  ])('goes on to the common answer if there is no special one %s', async (_, noFile) => {
    // Builds a new response for each call, because a body can be read only once.
    const common = () => Promise.resolve(Response.json({ accounts: [] }));
    vi.spyOn(window, 'fetch').mockImplementation((file) =>
      (file as string).endsWith('.inactive.json') ? noFile() : common(),
    );
    expect(((await mockBackEnd(request)) as HttpResponse<unknown>).body).toEqual({ accounts: [] });
  });
});
