import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { MyProfileComponent } from './my-profile.component';

const jordan: Partial<UserProfile> = {
  userId: 'jordan@b.example',
  firstName: 'Jordan',
  lastName: 'Reyes',
  actorType: 'VREP',
  workPhone: '800-555-0110',
  title: 'Sales',
  paidUser: true,
  enforceSupervisorInfo: true,
};
const known = ['Jordan Reyes', 'jordan@b.example', '800-555-0110', 'Sales'];

describe('the profile page', () => {
  it.each<[string, Partial<UserProfile>, string[]]>([
    ['everything', {}, [...known, 'Supervisor Information']],
    ['no blank job title', { title: '  ', paidUser: false }, known.slice(0, 3)],
    ['no job title "null", no empty phone', { title: 'null', workPhone: '', paidUser: false }, known.slice(0, 2)],
    ['no supervisor if none is required', { enforceSupervisorInfo: false }, known],
    ['no supervisor for hospital staff', { actorType: 'BUYR' }, known],
  ])('shows %s', async (_, changes, lines) => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideRouter([])] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ ...jordan, ...changes });
    const fixture = TestBed.createComponent(MyProfileComponent);
    fixture.autoDetectChanges();

    const page = fixture.nativeElement as HTMLElement;
    const texts = () => [...page.querySelectorAll('ion-label')].map((label) => label.textContent.trim());
    await vi.waitFor(() => expect(page.querySelector('app-avatar')?.textContent.trim()).toBe('JR'));
    expect(texts()).toEqual(lines);
  });
});
