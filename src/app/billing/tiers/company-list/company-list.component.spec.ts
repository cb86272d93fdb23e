/*
 * Renders the modal with prepared answers and checks the names shown, the requests sent and the
 * message for an empty list. The answers are used up in order, one for each request, so a test
 * with several pages lists them in the order of loading.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../../testing/fakes';
import { render } from '../../../../testing/render';
import { CompanyListType } from '../company-lists';
import { CompanyListComponent } from './company-list.component';

const rep = (lastName: string) => ({ firstName: 'Jo', lastName, userId: `${lastName}@x.example` });

describe('the list of health systems or representatives of a company', () => {
  // The owner has the ids for all kinds of lists, so one helper can open each of them. `says`
  // gives undefined if no message is shown.
  async function open(listType: CompanyListType, ...answers: Fakes['answers']) {
    const app = fakes('/tier-management');
    app.answers = answers;
    const dialog = { provide: IonModalToken, useValue: {} };
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), app.providers, dialog] });
    const owner = { supplierOid: 'VEN1', id: 'R1', vcOid: 'VC1' };
    const { scroll, texts } = await render(CompanyListComponent, { listType, header: 'List', owner });
    return { app, scroll, names: () => texts('h2'), says: () => texts('[role=status]')[0] };
  }

  it('loads more pages on scrolling, even after one was refused', async () => {
    // These rows fill one page of 25, and the total of 26 leaves one row for the next page. The
    // tags must be gone when the name is shown.
    const idns = Array.from({ length: 25 }, (_, i) => ({ customerName: `<i>H</i>${i}` }));
    const first = answered({ activeIDNSList: idns, totalNoOfRecords: 26 });
    const last = answered({ activeIDNSList: [{ companyName: 'Last' }], totalNoOfRecords: 26 });
    const { app, scroll, names } = await open('GET_IDN_LIST', first, refused(), last);
    await scroll();
    expect([names().length, names()[0]]).toEqual([25, 'H0']);
    // The refused page added no rows and wasn't skipped, so scrolling again asks for page 1 a
    // second time. That makes the requested pages 0, 1, 1.
    await scroll();
    expect(names().at(-1)).toBe('Last');
    expect(app.steps).toEqual([0, 1, 1].map((page) => `get /vendors/VEN1/accounts/paid page=${page}&size=25`));
  });

  // Paid users are sorted by last name in character order, where capitals come before small
  // letters, so "de Vries" follows "Park". The other lists keep the server's order.
  it.each<[CompanyListType, object, string[]]>([
    ['GET_USER_LIST', { usersList: ['de Vries', 'Park', 'Abel'].map(rep) }, ['Abel Jo', 'Park Jo', 'de Vries Jo']],
    ['GET_VIEW_REPS', { accountsList: ['Park', 'Abel'].map(rep) }, ['Park Jo', 'Abel Jo']],
    ['GET_VIEW_REPS', { accountsList: [{ ...rep('Park'), firstName: null }] }, ['Park']],
    [
      'GET_ELIMINATED_IDNS',
      { idnsList: [{ customerName: 'B' }, { companyName: 'A' }], totalNoOfRecords: 2 },
      ['B', 'A'],
    ],
  ])('%s shows a single page in the right order', async (listType, answer, names) => {
    // The total of 9 must not cause another request for representatives, because their lists take
    // the number of rows as the total.
    const list = await open(listType, answered({ totalNoOfRecords: 9, ...answer }));
    expect(list.names()).toEqual(names);
    await list.scroll();
    expect(list.app.steps).toHaveLength(1);
  });

  it.each([
    [refused(), 'No Records Found.'],
    [{ end: 'offline' } as const, 'Please reload to see the List'],
    [answered(), undefined],
  ])('shows why it is empty after %j', async (answer, message) => {
    expect((await open('GET_USER_LIST', answer)).says()).toBe(message);
  });
});
