import { signal, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { render } from '../../../testing/render';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { EligibleTierPlansComponent } from './eligible-tier-plans/eligible-tier-plans.component';
import { EliminatedIdnsListComponent } from './eliminated-idns-list/eliminated-idns-list.component';
import { RegisteredIdnsListComponent } from './registered-idns-list/registered-idns-list.component';

const answered = (value: object): CallResult<object> => ({ end: 'answered', value });
const refused = (detail?: string): CallResult<object> => ({
  end: 'refused',
  failure: new HttpFailure(400, '', '', '', { detail }),
});
const created = answered({ Status: 'Ok' });
const plans = ['CCS', 'CCR', 'CCN'].map((tierCode, i) => ({
  ...{ id: tierCode, tierCode, tierSeq: i + 2, currentTier: i === 1, eligible: i > 0 },
}));
const idns = ['A', 'B', 'C', 'D'].map((customerOid) => ({ customerOid, customerName: `<b>${customerOid}</b> Health` }));
const detail = { requestedTierCode: 'CCS', supplierOid: 'VEN1', idnsToBeEliminated: 2, maxIDNCount: 2 };

describe('the way to a smaller plan', () => {
  const url = signal('', { equal: () => false });
  const segment = { path: '' };
  let records: object | undefined;
  let answers: Record<string, CallResult<object>>;
  let sent: Record<string, unknown>[];
  /** What the user was told, and where they were led, in that order. */
  let steps: string[];
  let handed: Record<string, unknown>;

  beforeEach(() => {
    records = undefined;
    [sent, steps, handed] = [[], [], {}];
    answers = {
      registrationstatus: answered({ tiersList: plans }),
      paid: answered({ activeIDNSList: idns, totalNoOfRecords: 4 }),
      tierchangerequest: created,
    };
    const call = (entry: { url: string; reqType: string }, request: Record<string, unknown>) => {
      if (entry.reqType === 'post') sent.push(request);
      return Promise.resolve(answers[entry.url.split('/').at(-1)!]);
    };
    const tell = (message: string) => steps.push(message.split(' ', 3).join(' '));
    const ask = ({ message }: { message: string }) => Promise.resolve(!!tell(message));
    const open = (page: string, records: Record<string, unknown> = {}) => {
      steps.push(page);
      handed = records;
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: ActivatedRoute, useValue: { snapshot: { pathFromRoot: [{ url: [segment] }] } } },
        { provide: HttpService, useValue: { call } },
        { provide: Arrivals, useValue: { url, open, take: () => records } },
        { provide: Questions, useValue: { ask } },
        { provide: UiHelperService, useValue: { showAlert: tell } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', vendorOid: 'VEN1' });
  });

  async function enter(component: Type<unknown>, path: string, arrival?: object) {
    records = arrival;
    segment.path = path;
    url.set(`/${path}`);
    const view = await render(component);
    return { ...view, says: () => view.texts('ion-content')[0] };
  }

  describe('begins with the plans', () => {
    const enterPlans = () =>
      enter(EligibleTierPlansComponent, 'downgrade-tier-plans', {
        currentPlanData: { tierCode: 'CCR', curIDNCount: 27 },
      });
    const attention = "Downgrading the company's";

    it('and ends there when there is room for all health systems', async () => {
      answers['validatesupplierplan'] = answered({ skipIdnElimination: true });
      const { tap } = await enterPlans();
      await tap(smaller);
      const request = {
        currentTierCode: 'CCR',
        requestedTierCode: 'CCS',
        supplier: { oid: 'VEN1' },
        eliminatedIdns: [],
      };
      expect(sent).toMatchObject([request]);
      expect(steps).toEqual([attention, 'Your request has', '/tier-management']);
    });

    it('and goes on to the health systems when there is not', async () => {
      const room = { skipIdnElimination: false, idnsToBeEliminated: 2, maxIDNCount: 25 };
      answers['validatesupplierplan'] = answered(room);
      const { tap } = await enterPlans();
      await tap(smaller);
      expect([sent, steps]).toEqual([[], [attention, '/registered-idns-list']]);
      const known = { tierCode: 'CCR', curIDNCount: 27, requestedTierCode: 'CCS', supplierOid: 'VEN1' };
      expect(handed).toEqual({ tierManagementDetail: { ...known, ...room } });
    });

    it('and asks for nothing once the user has left them', async () => {
      const { tap } = await enterPlans();
      answers['validatesupplierplan'] = answered({ skipIdnElimination: true });
      vi.spyOn(TestBed.inject(Questions), 'ask').mockImplementation(() => {
        url.set('/dynamic-pin');
        return Promise.resolve(true as never);
      });
      await tap(smaller);
      expect([sent, steps]).toEqual([[], []]);
    });

    it.each<[CallResult<object>, string]>([
      [answered({ tiersList: [] }), 'No Plans are Available'],
      [answered({}), ''],
      [refused('Not yours'), 'Not yoursReload'],
      [{ end: 'offline' }, 'Please reload to see the plansReload'],
    ])('or shows why there are none: %j', async (answer, message) => {
      answers['registrationstatus'] = answer;
      expect((await enterPlans()).says()).toBe(message);
    });
  });

  it('keeps the ticks in their order, but for what is taken back before it ends', async () => {
    const list = await enter(RegisteredIdnsListComponent, 'registered-idns-list', { tierManagementDetail: detail });
    const boxes = [...list.page.querySelectorAll('ion-checkbox')];
    const goOn = list.page.querySelector<HTMLIonButtonElement>('footer ion-button')!;
    const isOpen: boolean[] = [];
    for (const index of [2, 0]) {
      boxes[index]!.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
      await list.settled();
      isOpen.push(!goOn.disabled);
    }
    expect(isOpen).toEqual([false, true]);
    await list.tap('footer ion-button');

    const choice = await enter(EliminatedIdnsListComponent, 'eliminate-idns-list', handed);
    expect(choice.says()).toMatch(/^C HealthA Health New total health system relationships: 2 /);
    await choice.tap('li ion-button');
    expect(choice.page.querySelector<HTMLIonButtonElement>('footer ion-button')!.disabled).toBe(true);
    await list.settled();
    expect(boxes.map(({ checked }) => checked)).toEqual([true, false, false, false]);
  });

  const choose = (count: number, about: object = {}) => {
    const selectedIDNsList = signal(idns.slice(0, count));
    const arrival = { tierManagementDetail: { ...detail, ...about }, selectedIDNsList, totalNoOfRecords: 4 };
    return enter(EliminatedIdnsListComponent, 'eliminate-idns-list', arrival);
  };

  it.each([{}, { idnsToBeEliminated: undefined, maxIDNCount: 25 }])(
    'leaves no company without any: %j',
    async (about) => {
      const { tap } = await choose(4, about);
      await tap('footer ion-button');
      expect([sent, steps]).toEqual([[], ['You will not']]);
    },
  );

  it.each<[string, CallResult<object>, string[]]>([
    ['is sent', created, ['Your request has', '/tier-management']],
    [
      'is there already',
      refused('Tier change request already exist for VEN1'),
      ['This action could', '/tier-management'],
    ],
    ['is refused', refused('Not now'), ['Not now']],
    ['is refused without a word', refused(), ['']],
    ['is lost', { end: 'reported' }, []],
  ])('ends when the request %s', async (_, answer, end) => {
    answers['tierchangerequest'] = answer;
    const { tap } = await choose(3);
    await tap('footer ion-button');
    expect(sent).toMatchObject([{ eliminatedIdns: ['A', 'B', 'C'] }]);
    expect(steps).toEqual(['Are you sure', ...end]);
  });

  it.each([
    ['registered-idns-list', RegisteredIdnsListComponent],
    ['eliminate-idns-list', EliminatedIdnsListComponent],
  ])('can not be entered at %s', async (path, component) => {
    await enter(component, path).catch(() => undefined);
    expect(steps).toEqual(['/tier-management']);
  });
});

const smaller = 'app-tier-card ion-button';
