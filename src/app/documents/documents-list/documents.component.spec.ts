/*
 * Renders the documents page with faked answers and enters it a second time, as when the user
 * returns from another page. The tests check which rows survive a failed reload, and which pages
 * are requested when a list is reloaded after scrolling.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes } from '../../../testing/fakes';
import { render } from '../../../testing/render';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { DocumentsComponent } from './documents.component';

describe('the documents page', () => {
  const requirements = answered({ requirements: [{ docWhat: 'HIPAA', docStatus: 'Missing' }], totalRecords: 1 });
  const accounts = answered({ accountsList: [{ customerCompanyName: 'Northfield Health' }], totalNoOfRecords: 1 });

  // `handed` is what the page finds on entering: nothing or "Common" shows the requirements,
  // "accountSpecific" the accounts. Only the second row loses its rows, because any `popFrom`
  // empties the requirements but never the accounts.
  it.each([
    ['keeps its requirements', undefined, requirements, ['HIPAA']],
    ['drops the requirements from before a change', { popFrom: 'Common' }, requirements, []],
    ['keeps its accounts', { popFrom: 'accountSpecific' }, accounts, ['Northfield Health']],
  ])("%s if they can't be reloaded when the user comes back", async (_, handed, answer, rows) => {
    const app = fakes('/supplier-menu/documents', handed);
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), app.providers] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1' });
    app.answers = [answer];
    const { texts, settled, page } = await render(DocumentsComponent);
    expect(texts('ion-item h2')).toHaveLength(1);

    // The second visit gets no answer, so the rows that remain are those from the first.
    app.answers = [{ end: 'offline' }];
    app.enter(handed);
    await settled();
    expect(texts('ion-item h2')).toEqual(rows);
    // The page offers to reload only when no rows are left to show.
    expect(page.textContent.includes('Reload')).toBe(!rows.length);
  });

  it('reloads all pages of accounts that the user has seen, so that they find their place again', async () => {
    const back = { popFrom: 'accountSpecific' };
    const app = fakes('/supplier-menu/documents', back);
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), app.providers] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1' });
    // The total of 45 exceeds the 40 rows loaded by two pages, so there is still a page to ask for
    // after the reload.
    const page = (count: number) => answered({ accountsList: Array<object>(count).fill({}), totalNoOfRecords: 45 });
    app.answers = [page(20), page(20), page(40)];
    const { scroll, settled } = await render(DocumentsComponent);
    await scroll();
    app.enter(back);
    await settled();
    await scroll();
    const asked = app.steps.map((step) => /page=\d+&size=\d+/.exec(String(step))?.[0]);
    // After two pages of 20, the reload asks for all 40 rows at once as page 0. Scrolling then
    // continues with page 2, since 40 / 20 = 2, so no row is skipped or loaded twice.
    expect(asked).toEqual(['page=0&size=20', 'page=1&size=20', 'page=0&size=40', 'page=2&size=20']);
  });
});
