import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { render } from '../../../../testing/render';
import { CallResult, HttpService } from '../../../core/http/http.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { Questions } from '../../../core/ui/questions';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { DowngradeRequestDetailsComponent } from './downgrade-request-details.component';

const refused = (failure: string): CallResult<object> => ({ end: 'refused', failure });

describe('a request for a smaller plan that nobody has reviewed', () => {
  const url = signal('/downgrade-request');
  let answer: CallResult<object>;
  let records: object | undefined;
  /** What the user was told, and where they were led. */
  let steps: string[];

  beforeEach(() => {
    url.set('/downgrade-request');
    steps = [];
    records = { requestDetail: { id: 'R/1', status: 'PENDING', createdBy: '<b>Jo', createdOn: '2024-03-08' } };
    const call = (entry: { url: string }) => {
      steps.push(entry.url);
      return Promise.resolve(answer);
    };
    const tell = (message: string) => steps.push(message.split(' ', 4).join(' '));
    const path = { pathFromRoot: [{ url: [{ path: 'downgrade-request' }] }] };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: ActivatedRoute, useValue: { snapshot: path } },
        { provide: Arrivals, useValue: { url, take: () => records, open: (page: string) => steps.push(page) } },
        { provide: HttpService, useValue: { call } },
        { provide: Questions, useValue: { ask: ({ message }: { message: string }) => Promise.resolve(tell(message)) } },
        { provide: UiHelperService, useValue: { showAlert: tell } },
      ],
    });
  });

  const deletion = 'ion-content > div ion-button';
  const asked = ['Are you sure you', '/suppliers/tierchangerequest/R%2F1'];

  it.each<[CallResult<object>, string[]]>([
    [{ end: 'answered', value: {} }, ['/tier-management']],
    [refused('Tier change request id not found'), ['This request has already', '/tier-management']],
    [refused('Not now'), ['Not now']],
    [{ end: 'offline' }, []],
  ])('is deleted: %j', async (end, next) => {
    answer = end;
    const { tap } = await render(DowngradeRequestDetailsComponent);
    await tap(deletion);
    expect(steps).toEqual([...asked, ...next]);
  });

  it('moves nobody who has left it', async () => {
    answer = { end: 'answered', value: {} };
    const { tap } = await render(DowngradeRequestDetailsComponent);
    url.set('/dynamic-pin');
    await tap(deletion);
    expect(steps).toEqual(asked);
  });

  it('tells in plain text who has sent it, and when it will be done', async () => {
    const { texts } = await render(DowngradeRequestDetailsComponent);
    expect(texts('section > p')[0]).toMatch(/^Request submitted by: <b>Jo on: 03\/08\/24 .* on: 03\/15\/24$/);
  });

  it('is needed to be here', async () => {
    records = undefined;
    await render(DowngradeRequestDetailsComponent);
    expect(steps).toEqual(['/tier-management']);
  });
});
