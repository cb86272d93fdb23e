/*
 * Starts the app without a stored user or lock and checks that the splash screen goes once the
 * first page has entered, without the later one-second wait.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { SplashScreen } from '../../platform/splash-screen';
import { StartUp } from './start-up';

it("the app's start hides the splash screen as soon as the sign-in page has opened", async () => {
  const hide = vi.fn(() => Promise.resolve());
  TestBed.configureTestingModule({
    providers: [provideIonicAngular(), provideRouter([]), { provide: SplashScreen, useValue: { hide } }],
  });
  const startUp = TestBed.inject(StartUp);
  void startUp.begin();
  await startUp.isOver;
  vi.useFakeTimers();
  // This event doesn't bubble, so a listener on the document receives it only in the capture
  // phase.
  document.body.dispatchEvent(new Event('ionViewDidEnter'));
  await vi.advanceTimersByTimeAsync(0);
  expect(hide).toHaveBeenCalledOnce();
});
