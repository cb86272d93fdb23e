/*
 * Renders the whole page with a faked back key and follows one way through it: forward to the
 * second question, back to the first, and out to the accounts. It uses real time, so it depends on
 * the pauses that the page makes between steps.
 */
import { TestBed } from '@angular/core/testing';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { provideIonicAngular } from '@ionic/angular/provide';
import { fakes } from '../../../testing/fakes';
import { render } from '../../../testing/render';
import { wait } from '../../core/time/wait';
import { BackKey } from '../../platform/back-key';
import { RegistrationAgreementsPage } from './registration-agreements.page';

it("goes back one step with the phone's back key, and ignores a second press right after it", async () => {
  const selectedAccount = { customerOid: 'C1', customerCompanyName: 'Northfield', vendorRepOid: 'VR1' };
  const app = fakes('/registration-agreements', { selectedAccount });
  let press = (): void => undefined;
  // Catches the handler that the page registers, so that the test can press the key itself.
  const backKey = { hold: (_: number, onPress: () => void) => ((press = onPress), () => undefined) };
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular({ animated: false }),
      app.providers,
      { provide: IonRouterOutlet, useValue: {} },
      { provide: BackKey, useValue: backKey },
    ],
  });
  const { tap, texts, settled } = await render(RegistrationAgreementsPage);
  // This answer lets the page move on without any disclosure, which a yes would not.
  await tap('input', 1);
  await tap('ion-footer ion-button');
  await vi.waitFor(() => expect(texts('.counter span')).toEqual(['2 of 3']));
  press();
  press();
  await settled();
  expect([texts('.counter span'), app.steps]).toEqual([['1 of 3'], []]);
  // Outlasts the pause after a step back, during which further presses are dropped. The next
  // press, on the first question, then leaves the page.
  await wait(300);
  press();
  expect(app.steps).toEqual([['root /supplier-menu/accounts', { refreshPage: true }]]);
});
