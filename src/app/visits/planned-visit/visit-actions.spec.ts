import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { subMinutes } from 'date-fns/subMinutes';
import { DigitalBadgingProvider } from '../../badging/issuing/digital-badging-provider';
import { VisitSignIn } from '../../badging/notifications/visit-sign-in';
import { Facilities } from '../../badging/places/facilities';
import { SqlService } from '../../badging/stored/sql.service';
import { StoredVisits } from '../../badging/stored/stored-visits';
import { PlannedVisitRecord } from '../../badging/stored/tables';
import { todayCard } from '../../badging/today-card';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { deviceStamp } from '../../core/time/date-formats';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { VisitAction } from './planned-visits';
import { VisitActions } from './visit-actions';

describe('VisitActions', () => {
  let choice: VisitAction;
  let isYes: boolean | undefined;
  let steps: unknown[];
  let actions: VisitActions;
  const step =
    (name: string) =>
    (...details: unknown[]) =>
      Promise.resolve(void steps.push([name, ...details]));

  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T14:07:00Z') });
    steps = [];
    const ask = ({ header, message = header }: AlertOptions) => (steps.push(message), Promise.resolve(isYes));
    const facility = { enableDigitalBadging: false };
    TestBed.configureTestingModule({
      providers: [
        { provide: Questions, useValue: { ask } },
        { provide: ActionSheets, useValue: { choose: () => Promise.resolve(choice) } },
        {
          provide: Arrivals,
          useValue: { url: signal('/supplier-menu/planned-visit'), stay: () => () => true, open: step('open') },
        },
        { provide: Facilities, useValue: { getCustomerLocationsByOid: () => Promise.resolve(facility) } },
        { provide: VisitSignIn, useValue: { generatePin: step('new PIN') } },
        { provide: DigitalBadgingProvider, useValue: { showVisitTimeInvalid: step('too late') } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    actions = TestBed.inject(VisitActions);
  });

  async function store(changes: Partial<PlannedVisitRecord> = {}): Promise<PlannedVisitRecord> {
    const sql = TestBed.inject(SqlService);
    await sql.insert('user_plan_visit', {
      userOid: 'REP1001',
      customerOid: 'C1',
      customerName: "St. Mary''s",
      locationName: "Women''s Center",
      dateOfVisit: '2024-03-05',
      timeOfVisit: '09:08',
      timezone: 'America/New_York',
      ...changes,
    });
    return (await sql.getTableData('user_plan_visit'))[0]!;
  }
  const question = 'Would you like to change the visit time?';
  const notification = { id: 1 } as LocalNotificationRecord;

  it.each([
    ['09:08', ['new PIN', 1, false]],
    ['09:07', ['too late']],
  ])('gets a new PIN for a visit at %s only if that time is still to come', async (timeOfVisit, end) => {
    isYes = false;
    choice = 'getPin';
    await actions.openVisitActionSheet(todayCard(await store({ timeOfVisit })));
    expect(steps).toEqual([question, end]);
  });

  it.each([
    [59, 'View Pin'],
    [60, 'Get PIN'],
  ])('for a PIN that was issued %i minutes ago, offers "%s"', async (minutes, offer) => {
    const pin = { badgingType: 'pin', generatedPin: '482913', badgeStatus: 2, badgeDir: '', pinExpired: '' } as const;
    const card = todayCard(await store({ ...pin, badgeGeneratedOn: deviceStamp(subMinutes(new Date(), minutes)) }));
    const choose = vi.spyOn(TestBed.inject(ActionSheets), 'choose').mockResolvedValue(undefined);
    await actions.openVisitActionSheet(card);
    expect(choose.mock.calls[0]![1][0]!.text).toBe(offer);
  });

  it.each([
    [undefined, { pageFrom: 'viewPlannedVisit' }],
    [notification, { pageFrom: 'notification', notification }],
  ])('opens the form to change the time, with the notification %j', async (from, origin) => {
    isYes = true;
    const dbObject = expect.objectContaining({ _id: (await store())._id }) as object;
    await actions.confirmNotificationExpired(1, from);
    const selectedAccount = expect.objectContaining({ customerCompanyName: "St. Mary's", dbObject }) as object;
    const records = { selectedAccount, returnUrl: '/supplier-menu/planned-visit', ...origin };
    expect(steps).toEqual([question, ['open', '/create-visit', records]]);
  });

  it('asks nothing about a visit that was deleted or belongs to another user', async () => {
    isYes = true;
    await actions.confirmNotificationExpired(1, notification);
    await store({ userOid: 'REP1002' });
    await actions.confirmNotificationExpired(1, notification);
    expect(steps).toEqual([]);
  });

  it('deletes a visit only once the user confirms, and says so if that fails', async () => {
    const remove = vi.spyOn(TestBed.inject(StoredVisits), 'deleteVisit').mockRejectedValue(new Error('Locked'));
    vi.spyOn(console, 'error').mockReturnValue();
    const showAlert = (text = 'Something went wrong') => void steps.push(text);
    vi.spyOn(TestBed.inject(UiHelperService), 'showAlert').mockImplementation(showAlert);
    const card = todayCard(await store());
    choice = 'delete';
    isYes = false;
    await actions.openVisitActionSheet(card);
    expect(remove).not.toHaveBeenCalled();
    isYes = true;
    await actions.openVisitActionSheet(card);
    expect(steps.slice(1)).toEqual([
      'This planned visit at Women&#39;s Center will be deleted. Press continue to proceed.',
      'Something went wrong',
    ]);
  });
});
