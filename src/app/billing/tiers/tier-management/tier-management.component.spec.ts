import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { render } from '../../../../testing/render';
import { HttpFailure } from '../../../core/http/failures';
import { CallResult, HttpService } from '../../../core/http/http.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { TierManagementComponent } from './tier-management.component';

const answered = (value: object): CallResult<object> => ({ end: 'answered', value });
const refused = (detail?: string): CallResult<object> => ({
  end: 'refused',
  failure: new HttpFailure(400, '', '', '', { detail }),
});
const lost: CallResult<object> = { end: 'reported' };
const plan = { tierCode: 'CCR', allowedUserCount: 99, curUserCount: 6, allowedIDNCount: 99, curIDNCount: 27 };

describe("the company's plan", () => {
  const url = signal('', { equal: () => false });
  let answers: Record<'lookups' | 'tierdetails' | 'tierchangerequest', CallResult<object>>;
  let opened: string[];

  beforeEach(() => {
    url.set('/login');
    opened = [];
    answers = { lookups: answered({}), tierdetails: answered(plan), tierchangerequest: refused() };
    const call = (entry: { url: string }) =>
      Promise.resolve(Object.entries(answers).find(([part]) => entry.url.includes(part))![1]);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: ActivatedRoute, useValue: { snapshot: { pathFromRoot: [{ url: [{ path: 'plan' }] }] } } },
        { provide: Arrivals, useValue: { url, open: (page: string) => opened.push(page) } },
        { provide: HttpService, useValue: { call } },
        { provide: UiHelperService, useValue: { whileLoading: (_: string, work: () => unknown) => work() } },
      ],
    });
  });

  async function open(role = 'ROLE_ADMIN_PROGRAM_CHANGE') {
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', userAuthorities: [{ role }] });
    const view = await render(TierManagementComponent);
    const enter = async () => {
      url.set('/plan');
      await view.settled();
    };
    const button = (text: string) =>
      [...view.page.querySelectorAll('ion-content ion-button')].find(({ textContent }) =>
        textContent.includes(text),
      ) as HTMLIonButtonElement | undefined;
    await enter();
    return { enter, button, says: () => view.texts('ion-content')[0] };
  }

  it.each<[string, object, string]>([
    ['CCR', answered({ id: 'R', status: 'PENDING' }), 'shown, not changeable'],
    ['CCR', answered({ id: 'R', status: 'FAILED' }), 'shown, not changeable'],
    ['CCR', answered({ id: 'R', status: 'REJECTED' }), 'shown, changeable'],
    ['CCR', answered({ id: 'R', status: 'COMPLETED' }), 'changeable'],
    ['CCR', answered({ Status: 'Ok' }), 'changeable'],
    ['CCR', refused(), 'changeable'],
    ['CCL', refused(), ''],
    ['PPR', answered({ id: 'R', status: 'PENDING' }), ''],
  ])('%s with the request %j is %s', async (tierCode, request, state) => {
    answers.tierdetails = answered({ ...plan, tierCode });
    answers.tierchangerequest = request as CallResult<object>;
    const { button } = await open();
    const change = button('Change Plan');
    const changeable = change && `${change.disabled ? 'not ' : ''}changeable`;
    expect([button('View Request') && 'shown', changeable].filter(Boolean).join(', ')).toBe(state);
  });

  it('has no name while the names are refused, or new to the app, and shows all the same', async () => {
    answers.lookups = refused();
    answers.tierdetails = answered({ ...plan, tierCode: 'XYZ' });
    expect((await open()).says()).toContain('27 of 99');
  });

  it.each<[string, CallResult<object>, string]>([
    ['an answer without one', answered({}), 'No tier plan associated in your company'],
    ['a refusal', refused(), 'No tier plan associated in your company'],
    ['a refusal with words', refused('Not yours'), 'Not yours'],
    ['no answer', lost, "Please reload to see the company's planReload"],
  ])('may be missing: %s', async (_, answer, message) => {
    answers.tierdetails = answer;
    expect((await open()).says()).toBe(message);
  });

  it('stays when a later answer is lost', async () => {
    const { enter, says } = await open();
    answers.lookups = lost;
    await enter();
    expect(says()).toContain('27 of 99');
  });

  it('can be changed by an administrator alone', async () => {
    const { button, says, enter } = await open('ROLE_VENDOR_REP');
    button('Change Plan')!.click();
    await enter();
    expect([opened, says()!.includes('you do not have permission')]).toEqual([[], true]);
    TestBed.inject(LoginProfileService).setLoginUserProfile({
      userId: 'jordan',
      userAuthorities: [{ role: 'ROLE_ADMIN_PROGRAM_CHANGE' }],
    });
    button('Change Plan')!.click();
    expect(opened).toEqual(['/downgrade-tier-plans']);
  });
});
