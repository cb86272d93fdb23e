/*
 * Runs the page in TestBed with a fake outlet, back key and arrivals, and works it as a user
 * would, by tapping controls and reading the text. The create function hands the page one request
 * and returns helpers; what the page sends or ends is recorded in variables that are renewed
 * before each test. Moving between statements takes time, so the clock is faked and each tap says
 * how many milliseconds pass after it.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { provideIonicAngular } from '@ionic/angular/provide';
import { fakeBackKey } from '../../../testing/fakes';
import { DeclarationStatement } from '../../badging/issuing/badge-answer';
import { Declarations } from '../../badging/issuing/badge-form';
import { DeclarationsArrival } from '../../badging/issuing/badge-requests';
import { Arrivals } from '../../core/ui/arrivals';
import { BackKey } from '../../platform/back-key';
import { StatementsComponent } from './statements.component';

describe('the declarations', () => {
  let sent: Declarations[];
  let leave: () => void;
  const open = vi.fn(() => Promise.resolve(true));
  // Nothing counts as equal here, so setting '/' again still notifies the page. That is how
  // enterAgain simulates a second visit to the same address.
  const url = signal('/', { equal: () => false });
  // The page changes this object, and tests read from it whether swiping back is allowed at that
  // moment.
  const outlet = { swipeGesture: true };
  let backKey: ReturnType<typeof fakeBackKey>;

  beforeEach(() => {
    vi.useFakeTimers();
    backKey = fakeBackKey();
    sent = [];
    leave = vi.fn();
    open.mockClear();
  });

  const statement = (id: string, entityType: string): DeclarationStatement => ({ id, question: `${id}?`, entityType });
  // The department stands first here but must be asked last, so a page that merely kept the order
  // of the keys would fail.
  const sections = {
    DEPARTMENT: [statement('D1', 'DEPARTMENT')],
    CUSTOMER: [statement('C1', 'CUSTOMER'), statement('C2', 'CUSTOMER')],
  };

  function create(declarationStatements: Record<string, DeclarationStatement[]> | undefined) {
    const declare = (declarations: Declarations) => Promise.resolve(void sent.push(declarations));
    // Without statements the arrival itself is undefined, as when the page is opened with no
    // request waiting.
    const arrival: DeclarationsArrival | undefined = declarationStatements && {
      declarationStatements,
      digitalBadgeDetailId: 'X',
      declare,
      leave,
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        provideRouter([]),
        { provide: IonRouterOutlet, useValue: outlet },
        { provide: BackKey, useValue: backKey },
        { provide: Arrivals, useValue: { open, url, take: () => arrival } },
      ],
    });
    const fixture = TestBed.createComponent(StatementsComponent);
    fixture.detectChanges();
    // Every take returns the same arrival, so entering again looks to the page like a new request
    // with the same statements.
    const enterAgain = () => {
      url.set('/');
      fixture.detectChanges();
    };
    const page = fixture.nativeElement as HTMLElement;
    // Even with a duration of 0, advancing the clock asynchronously lets pending promises run
    // before the page is rendered again.
    const tap = async (name: string, duration = 0) => {
      const controls = [...page.querySelectorAll<HTMLElement>('ion-button, label')];
      controls.find(({ textContent }) => textContent.trim() === name)!.click();
      await vi.advanceTimersByTimeAsync(duration);
      fixture.detectChanges();
    };
    // A part that isn't on the page becomes an empty string, hence the space at the end of '1 of 3
    // C1? * ' when there is no alert.
    const shown = () =>
      ['.counter', 'legend', '[role=alert]']
        .map((part) => page.querySelector(part)?.textContent.trim() ?? '')
        .join(' ');
    return { fixture, enterAgain, tap, shown };
  }

  it('are asked one by one, from the health system to the department, and sent with one answer each', async () => {
    const { tap, shown } = create(sections);
    expect(shown()).toBe('1 of 3 C1? * ');
    await tap('Next');
    expect(shown()).toBe('1 of 3 C1? * Must select one of the options');
    await tap('Yes');
    await tap('Next', 499);
    // The next statement is about to appear, and a second tap must not skip it.
    await tap('Next', 1);
    expect(shown()).toBe('2 of 3 C2? * ');

    await tap('No');
    // D1 begins a section, so this move takes 1000 ms instead of 500, and at 999 the old statement
    // is still there.
    await tap('Next', 999);
    expect(shown()).toContain('2 of 3');
    await vi.advanceTimersByTimeAsync(1);
    await tap('Back', 500);
    await tap('Back', 500);
    // This replaces the earlier "Yes" to C1. C2 gets no new choice on the way forward, so passing
    // it shows that going back keeps the answers.
    await tap('No');
    await tap('Next', 500);
    await tap('Next', 1000);
    expect(shown()).toBe('3 of 3 D1? * ');

    await tap('Save & Continue');
    // D1 has no choice yet, so nothing may be sent.
    expect(sent).toEqual([]);
    await tap('Yes');
    await tap('Save & Continue');
    expect(sent).toEqual([
      {
        digitalBadgeDetailId: 'X',
        answers: [
          { id: 'C1', question: 'C1?', answer: 'no', hierarchy: 'CUSTOMER' },
          { id: 'C2', question: 'C2?', answer: 'no', hierarchy: 'CUSTOMER' },
          { id: 'D1', question: 'D1?', answer: 'yes', hierarchy: 'DEPARTMENT' },
        ],
      },
    ]);
  });

  it('lead back from the first one to the accounts, which ends the request', async () => {
    const { fixture, tap } = create(sections);
    await tap('Back');
    expect(open).toHaveBeenCalledExactlyOnceWith('/supplier-menu/accounts', { refreshPage: true }, 'root');
    // Opening the accounts doesn't end the request by itself; destroying the page does.
    fixture.destroy();
    expect(leave).toHaveBeenCalledOnce();
  });

  it("go back one with the phone's back key, which closes the page only on the first one, as does a swipe", async () => {
    const { tap, shown } = create(sections);
    expect([backKey.onPress, outlet.swipeGesture]).toEqual([undefined, true]);
    await tap('Yes');
    await tap('Next', 500);
    expect([shown(), outlet.swipeGesture]).toEqual(['2 of 3 C2? * ', false]);
    // The key starts a move back of 500 ms. The tap on Next meanwhile finds C2 without a choice
    // and raises the alert, which the end of the move clears again.
    backKey.onPress!();
    await tap('Next', 500);
    expect(shown()).toBe('1 of 3 C1? * ');
    expect([backKey.onPress, outlet.swipeGesture]).toEqual([undefined, true]);
  });

  it('start over when the server sends new statements', async () => {
    const { enterAgain, tap, shown } = create(sections);
    await tap('Yes');
    await tap('Next', 500);
    enterAgain();
    // The alert shows that the "Yes" given before is gone, not just that the page is back at the
    // first statement.
    await tap('Next');
    expect(shown()).toBe('1 of 3 C1? * Must select one of the options');
  });

  it('end the old request when a new one replaces it', () => {
    // The page still exists at this point, so the one call comes from the replacement and not from
    // the destruction.
    create(sections).enterAgain();
    expect(leave).toHaveBeenCalledOnce();
  });

  it('open the accounts if there are no statements', () => {
    create(undefined);
    expect(open).toHaveBeenCalledOnce();
  });
});
