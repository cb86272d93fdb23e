/*
 * Tests the page where staff pass or fail a representative, with the services around it replaced
 * by fakes. The fakes write each saved status, shown message and navigation to `steps`, so the
 * tests can compare what happened and in which order. `isSaved` and `isConfirmed` decide how the
 * fakes answer, and must be set before the save.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt, stayAt } from '../../../testing/fakes';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { Checkpoint } from '../checkpoint/checkpoint';
import { RepInfoComponent } from './rep-info.component';

describe('the verdict on a representative', () => {
  const url = signal('');
  let steps: unknown[];
  let isSaved: boolean;
  let isConfirmed: true | undefined;

  // Passing an empty object stands for an arrival without a PIN. Leaving the argument out gives a
  // complete arrival.
  function open(records: object | undefined = { digitalOTP: '482913', repInfo: { userOid: 'REP1' } }) {
    steps = [];
    url.set('/rep-info');
    // Joins the parts of a step with spaces, so saving a pass is logged as "482913 PASS".
    const log = (...step: unknown[]) => void steps.push(step.join(' '));
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt('/rep-info'),
        { provide: Arrivals, useValue: { url, stay: stayAt(url), take: () => records, open: (to: string) => log(to) } },
        {
          provide: Checkpoint,
          useValue: { saveStatus: (pin: string, status: string) => (log(pin, status), Promise.resolve(isSaved)) },
        },
        { provide: Questions, useValue: { tell: () => (log('asked'), Promise.resolve(isConfirmed)) } },
      ],
    });
    const fixture = TestBed.createComponent(RepInfoComponent);
    fixture.autoDetectChanges();
    const element = fixture.nativeElement as HTMLElement;
    const choose = (name: string) =>
      [...element.querySelectorAll('label')].find(({ textContent }) => textContent.trim() === name)!.click();
    // Returns after the page has settled, but the click happens at once, which lets a test act
    // while the save is pending.
    const save = async () => {
      element.querySelector<HTMLElement>('.ion-padding-horizontal ion-button')!.click();
      await fixture.whenStable();
    };
    return { element, choose, save };
  }

  const back = '/provider-menu/scan-rep';
  // A pass goes back as soon as it is saved. A fail goes back only once its message is confirmed,
  // and a status that wasn't saved neither shows a message nor leaves the page.
  it.each<[string, boolean, true | undefined, string[]]>([
    ['Pass', true, undefined, ['482913 PASS', back]],
    ['Fail', true, true, ['482913 FAIL', 'asked', back]],
    ['Fail', true, undefined, ['482913 FAIL', 'asked']],
    ['Pass', false, undefined, ['482913 PASS']],
  ])('%s, saved: %s, confirmed: %s', async (verdict, saved, confirmed, expected) => {
    [isSaved, isConfirmed] = [saved, confirmed];
    const { choose, save } = open();
    choose(verdict);
    await save();
    expect(steps).toEqual(expected);
  });

  it('is needed before anything is saved', async () => {
    const { element, choose, save } = open();
    // Gives undefined when there is no alert element, which is how the test sees that the error
    // has gone.
    const error = () => element.querySelector('[role=alert]')?.textContent;
    await save();
    expect([steps, error()]).toEqual([[], 'Must select one of the options']);
    choose('Fail');
    await vi.waitFor(() => expect(error()).toBeUndefined());
  });

  it('does not move a user who has left the page, and goes back if there is no PIN', async () => {
    isSaved = true;
    const { choose, save } = open();
    choose('Pass');
    // Not awaited yet, so that the URL changes before the save has finished.
    const saved = save();
    url.set('/provider-menu/legal');
    await saved;
    expect(steps).toEqual(['482913 PASS']);
    // The providers can't be configured again for a second page until the test module is reset.
    TestBed.resetTestingModule();
    open({});
    expect(steps).toEqual([back]);
  });
});
