import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { CommonProvider } from '../../session/common-provider';
import { ProviderMenuPage } from './provider-menu.page';
import { SupplierMenuComponent } from './supplier-menu.component';
import { UnpaidSupplierMenuComponent } from './unpaid-supplier-menu.component';

const jordan: Partial<UserProfile> = {
  userId: 'j@b.example',
  firstName: 'Jordan',
  lastName: 'Reyes',
  actorType: 'VREP',
};
const sam: Partial<UserProfile> = { userId: 's@n.example', firstName: 'sam', lastName: 'Whitaker', actorType: 'BUYR' };

function show(menu: Type<unknown>, profile: Partial<UserProfile>) {
  const profiles = TestBed.inject(LoginProfileService);
  profiles.setLoginUserProfile(profile);
  const fixture = TestBed.createComponent(menu);
  fixture.autoDetectChanges();
  const enter = () => (fixture.componentInstance as { ionViewWillEnter?(): void }).ionViewWillEnter?.();
  enter();
  const page = fixture.nativeElement as HTMLElement;
  const buttons = () => [...page.querySelectorAll('button')];
  const titles = () => buttons().map((button) => button.textContent.trim());
  return {
    fixture,
    page,
    profiles,
    enter,
    titles,
    button: (title: string) => buttons().find((button) => button.textContent.trim() === title)!,
    selected: () => [...page.querySelectorAll('.selected')].map((entry) => entry.textContent.trim()),
    userName: () => page.querySelector('strong')?.textContent,
    avatar: () => page.querySelector('app-avatar')?.textContent.trim(),
  };
}

describe('the menus', () => {
  let events: EventsService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideRouter([])] });
    events = TestBed.inject(EventsService);
  });

  it.each<[Type<unknown>, firstName: string | undefined, shown: string]>([
    [SupplierMenuComponent, 'Jordan A.', 'Jordan A. Reyes'],
    [SupplierMenuComponent, 'Jordan Al.', 'Jordan Al. Reye...'],
    [ProviderMenuPage, 'Jordan Al.', 'Jordan Al. Reye...'],
    [UnpaidSupplierMenuComponent, 'Jordan Al.', 'Jordan Al. Reyes'],
    [UnpaidSupplierMenuComponent, undefined, 'Reyes'],
  ])('show the name of the user: %o, %s', (menu, firstName, shown) => {
    expect(show(menu, { ...jordan, firstName }).userName()).toBe(shown);
  });

  it.each([SupplierMenuComponent, UnpaidSupplierMenuComponent])(
    'show the photo of a representative: %o',
    async (menu) => {
      const { page, enter, avatar } = show(menu, jordan);
      await vi.waitFor(() => expect(avatar()).toBe('JR'));
      const url = 'data:image/png;base64,AAAA';
      await TestBed.inject(StorageService).setItem('badge_details', { fileContentExists: true, avatarName: '', url });
      enter();
      await vi.waitFor(() => expect(page.querySelector('img')?.src).toBe(url));
    },
  );

  it.each<[Type<unknown>, Partial<UserProfile>]>([
    [SupplierMenuComponent, { ...jordan, userPreference: true }],
    [UnpaidSupplierMenuComponent, jordan],
    [ProviderMenuPage, { ...sam, buyerCheckpointEnabled: true, custEnableApptRequest: true }],
  ])('do not change while the user signs out: %o', async (menu, profile) => {
    const { fixture, page, profiles, avatar } = show(menu, profile);
    await vi.waitFor(() => expect(avatar()).not.toBe(''));
    const before = page.textContent;
    profiles.endSession();
    await fixture.whenStable();
    expect(page.textContent).toBe(before);
  });

  describe('the menu of a paid representative', () => {
    const inMiddle = (titles: string[]) => titles.slice(4, -4);

    it('lists the entries for the user, even if it is entered twice', async () => {
      TestBed.inject(CommonProvider).setSupplierBackgroundCheck(true);
      const { fixture, titles, enter } = show(SupplierMenuComponent, { ...jordan, userPreference: true });
      enter();
      await fixture.whenStable();
      expect(inMiddle(titles())).toEqual(['NSOR Monitoring Service', 'Policies', 'Message Center', 'Badging']);
    });

    it('updates its entries when the profile changes', async () => {
      const { fixture, titles, profiles } = show(SupplierMenuComponent, jordan);
      profiles.setLoginUserProfile({ ...jordan, userPreference: true });
      await fixture.whenStable();
      expect(inMiddle(titles())).toEqual(['Policies', 'Badging', 'Message Center']);

      TestBed.inject(CommonProvider).setSupplierBackgroundCheck(true);
      await fixture.whenStable();
      expect(inMiddle(titles())).toEqual(['NSOR Monitoring Service', 'Policies', 'Badging', 'Message Center']);

      profiles.setLoginUserProfile(jordan);
      await fixture.whenStable();
      expect(inMiddle(titles())).toEqual(['NSOR Monitoring Service', 'Policies', 'Badging']);
    });

    it('always marks exactly one entry', async () => {
      const { fixture, selected, enter } = show(SupplierMenuComponent, jordan);
      const marks = [selected()];
      for (const change of [
        () => events.publish('user:selectbadgingPage'),
        () => events.publish('user:logout'),
        () => events.publish('user:selectbadgingPage'),
        enter,
      ]) {
        change();
        await fixture.whenStable();
        marks.push(selected());
      }
      const landing = ['Accounts & Plan a Visit'];
      expect(marks).toEqual([landing, ['Badging'], landing, ['Badging'], landing]);
    });
  });

  describe('the menu of hospital staff', () => {
    const checkpoint = ['Rep Search', 'Checkpoint', 'Settings'];

    it("lists the checkpoint only while it is enabled, and informs the checkpoint's page", async () => {
      const told: unknown[] = [];
      events.subscribe('buyer:verifyRepPage', (isEnabled) => told.push(isEnabled));
      const { fixture, titles, profiles } = show(ProviderMenuPage, { ...sam, buyerCheckpointEnabled: true });
      expect(titles().slice(3, 6)).toEqual(checkpoint);
      for (const isEnabled of [false, false, true, true]) {
        events.publish('buyer:checkpointMenuEnable', isEnabled);
        await vi.waitFor(() => expect(profiles.getLoginUserProfile().buyerCheckpointEnabled).toBe(isEnabled));
        await fixture.whenStable();
        expect(titles().filter((title) => title === 'Checkpoint')).toHaveLength(isEnabled ? 1 : 0);
      }
      expect(titles().slice(3, 6)).toEqual(checkpoint);
      expect(told).toEqual(['', '', true, true]);
    });

    it('stores no profile after the user has signed out', async () => {
      const { profiles } = show(ProviderMenuPage, sam);
      profiles.endSession();
      events.publish('buyer:checkpointMenuEnable', true);
      expect(await TestBed.inject(StorageService).getItem('user_details')).toBeNull();
      expect(profiles.getLoginUserProfile()).toEqual({});
    });

    it('stops listening when it is destroyed', () => {
      const { fixture, profiles } = show(ProviderMenuPage, sam);
      const store = vi.spyOn(profiles, 'setUserProfileStorage');
      fixture.destroy();
      events.publish('buyer:checkpointMenuEnable', true);
      expect(store).not.toHaveBeenCalled();
    });

    it('offers to manage requests if the hospital accepts them', async () => {
      const { fixture, titles, button, profiles } = show(ProviderMenuPage, sam);
      button('Appointments').click();
      await fixture.whenStable();
      expect(titles().slice(2, 5)).toEqual(['Create Appointment', 'Appointments', 'Alerts']);
      profiles.setLoginUserProfile({ ...sam, custEnableApptRequest: true });
      await fixture.whenStable();
      expect(titles().slice(2, 5)).toEqual(['Create Appointment', 'Appointments', 'Manage Requests']);
    });
  });
});
