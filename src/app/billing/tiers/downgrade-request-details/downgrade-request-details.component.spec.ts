/*
 * Renders the page with fakes for its surroundings and compares `app.steps`, the ordered record of
 * questions, calls, alerts and navigation. The answers and taps that a test needs must be set
 * before it taps the button, because the page uses them up while it deletes the request.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../../testing/fakes';
import { render } from '../../../../testing/render';
import { DowngradeRequestDetailsComponent } from './downgrade-request-details.component';

describe('the page of a pending request for a smaller plan', () => {
  let app: Fakes;

  // Without an argument the page gets no record at all, as when it is opened directly.
  function open(requestDetail?: object) {
    app = fakes('/downgrade-request', requestDetail && { requestDetail });
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), app.providers] });
    return render(DowngradeRequestDetailsComponent);
  }
  // The id has a slash to show that it is encoded in the path, and the name has a tag to show that
  // it is escaped.
  const pending = { id: 'R/1', status: 'PENDING', createdBy: '<b>Jo', createdOn: '2024-03-08' };

  const deletion = 'ion-content > div ion-button';
  const asked: unknown[] = [expect.stringContaining('delete this'), 'delete /suppliers/tierchangerequest/R%2F1'];

  it.each([
    [answered(), ['back /tier-management']],
    [
      refused({ detail: 'Tier change request id not found' }),
      ['Alert: This request has already been deleted.', 'back /tier-management'],
    ],
    [refused({ detail: 'Not now' }), ['Not now']],
    [{ end: 'offline' } as const, []],
  ])('deletes the request, and handles the answer %j', async (answer, next) => {
    const { tap } = await open(pending);
    app.answers = [answer];
    // The first tap agrees to the deletion, and the second closes the alert that may follow.
    app.taps = ['Ok', 'OK'];
    await tap(deletion);
    expect(app.steps).toEqual([...asked, ...next]);
  });

  it('keeps the request if the user cancels', async () => {
    const { tap } = await open(pending);
    await tap(deletion);
    expect(app.steps).toEqual(asked.slice(0, 1));
  });

  it('opens no page after the deletion if the user has left', async () => {
    const { tap } = await open(pending);
    app.taps = ['Ok'];
    // The user leaves while the deletion is being answered. The request is deleted, but the step
    // "back" must not follow.
    app.answers = [Promise.resolve().then(() => (app.url.set('/dynamic-pin'), answered()))];
    await tap(deletion);
    expect(app.steps).toEqual(asked);
  });

  it('shows as plain text who sent the request, and when it will be done', async () => {
    // 8 March 2024 is a Friday, so five working days end on Friday 15 March.
    const { texts } = await open(pending);
    expect(texts('section > p')[0]).toMatch(/^Request submitted by: <b>Jo on: 03\/08\/24 .* on: 03\/15\/24$/);
  });

  it('goes back if it is opened without a request', async () => {
    await open();
    expect(app.steps).toEqual(['back /tier-management']);
  });
});
