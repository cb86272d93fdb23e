/*
 * Renders the page with faked requests and actions and reads its text as the user would see it. A
 * test calls `enter` to arrive with a requirement or to come back without one, then `answer` to
 * settle a chosen request and get the new text. Since requests stay open until answered, late and
 * failed replies can be played in any order.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt } from '../../../testing/fakes';
import { Arrivals } from '../../core/ui/arrivals';
import { DocumentDetails, DocumentMetaDataSummary, DocumentSeriesType } from '../document-details';
import { DocumentRequirement } from '../requirement';
import { DocumentActions } from './document-actions';
import { DocumentRequirementDetailsComponent } from './document-requirement-details.component';
import { RequirementRequests } from './requirement-requests';

describe('the page of a requirement', () => {
  // Two signals in a row with the same address would normally count as no change. With `equal`
  // always false, a second `enter` is noticed as well.
  const url = signal('', { equal: () => false });
  let handed: object | undefined;
  // The resolvers of the load requests, in the order in which they were made.
  let answers: ((reply: DocumentDetails | undefined) => void)[];
  let page: HTMLElement;
  const carryOut = vi.fn<DocumentActions['carryOut']>();

  beforeEach(() => {
    answers = [];
    carryOut.mockReset().mockResolvedValue();
    url.set('');
    const load = () => new Promise((resolve) => answers.push(resolve));
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt('/here'),
        { provide: Arrivals, useValue: { url, take: () => handed } },
        { provide: RequirementRequests, useValue: { load } },
        { provide: DocumentActions, useValue: { carryOut } },
      ],
    });
    page = TestBed.createComponent(DocumentRequirementDetailsComponent).nativeElement as HTMLElement;
  });

  // Without a requirement nothing is handed over, as when the user returns to a page that is still
  // there.
  function enter(selectedDocument?: DocumentRequirement): void {
    handed = selectedDocument && { selectedDocument };
    url.set('/here');
    TestBed.tick();
  }
  // Undefined details stand for a failed load. Unless told otherwise, it answers the latest
  // request.
  async function answer(
    details: DocumentMetaDataSummary | undefined,
    question = answers.length - 1,
    types: DocumentSeriesType[] = [],
  ): Promise<string> {
    answers[question]!(details && { DocumentMetaDataSummary: details, DocumentSeriesType: types });
    // The page goes on in microtasks after the reply, so they have to run before the view is
    // updated.
    await Promise.resolve();
    await Promise.resolve();
    TestBed.tick();
    return page.querySelector('ion-content')!.textContent.replace(/\s+/g, ' ').trim();
  }

  // The click on reload makes the second request. The third comes from the return and fails, which
  // must also remove the "HIPAA" that was shown before.
  it('offers to reload missing details, and hides older ones that may have changed', async () => {
    enter({});
    expect(await answer(undefined)).toMatch(/^Please reload to see the Document Details/);
    page.querySelector<HTMLElement>('ion-content ion-button')!.click();
    expect(await answer({ defName: 'HIPAA' })).toMatch(/^Info ?HIPAA/);
    enter();
    expect(await answer(undefined)).toMatch(/^Please reload to see the Document Details/);
  });

  // Request 0 is for A, 1 for the return to A, and 2 for B. Answer 1 arrives when B is already
  // open, so the page has to stay empty until 2 is answered.
  it('ignores a late answer about another requirement', async () => {
    enter({ docDefOid: 'A' });
    await answer({ defName: 'First' });
    enter();
    enter({ docDefOid: 'B' });
    expect(await answer({ defName: 'First' }, 1)).toBe('');
    expect(await answer({ defName: 'Second' }, 2)).toMatch(/^Info ?Second/);
  });

  // The first input selects dose 0, which must reach `carryOut` as 0 and not as a missing dose.
  it('offers to replace the first dose of a series, under its own number', async () => {
    const series = { code: 'FLU', description: 'Flu', subdescription: '2' };
    enter({});
    await answer({ docOid: 'D', docSeriesType: 'FLU', docMongoKey: 'a,b' }, 0, [series]);
    page.querySelector('input')!.click();
    TestBed.tick();
    page.querySelector<HTMLElement>('ion-fab-button[aria-label=Edit]')!.click();
    expect(carryOut.mock.lastCall).toMatchObject(['edit', {}, {}, { series, dose: 0 }]);
  });

  it.each([
    ['Rejected', true],
    ['Verified', false],
  ])('shows the note about a document that is %s: %s', async (docStatus, isTold) => {
    enter({ docStatus });
    // The angle brackets show that the note is rendered as text: as markup, "<dark>" would be
    // missing from the page's text.
    expect((await answer({ docNote: 'Too <dark>' })).includes('Too <dark>')).toBe(isTold);
  });
});
