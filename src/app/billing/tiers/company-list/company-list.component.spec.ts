import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { render } from '../../../../testing/render';
import { CallResult, HttpService } from '../../../core/http/http.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { CompanyListType } from '../company-lists';
import { CompanyListComponent } from './company-list.component';

const answered = (value: object): CallResult<object> => ({ end: 'answered', value });
const rep = (lastName: string) => ({ firstName: 'Jo', lastName, userId: `${lastName}@x.example` });
const refused: CallResult<object> = { end: 'refused', failure: 'No' };
const lost: CallResult<object> = { end: 'offline' };

describe('a list of whom the plan of a company counts', () => {
  async function open(listType: CompanyListType, ...answers: CallResult<object>[]) {
    const asked: string[] = [];
    const call = ({ url, isloading }: { url: string; isloading: boolean }, query: string) => {
      asked.push([url, query, isloading ? 'loader' : 'unseen'].join(' '));
      return Promise.resolve(answers.shift());
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: IonModalToken, useValue: {} },
        { provide: Arrivals, useValue: { url: signal('/tier-management') } },
        { provide: HttpService, useValue: { call } },
      ],
    });
    const owner = { supplierOid: 'VEN1', id: 'R1', vcOid: 'VC1' };
    const { scroll, texts } = await render(CompanyListComponent, { listType, header: 'List', owner });
    return { asked, scroll, names: () => texts('h2'), says: () => texts('[role=status]')[0] };
  }

  it('grows by its pages, also after one that was refused', async () => {
    const idns = Array.from({ length: 25 }, (_, i) => ({ customerName: `<i>H</i>${i}` }));
    const last = answered({ activeIDNSList: [{ companyName: 'Last' }], totalNoOfRecords: 26 });
    const first = answered({ activeIDNSList: idns, totalNoOfRecords: 26 });
    const { asked, scroll, names } = await open('GET_IDN_LIST', first, refused, last);
    await scroll();
    expect([names().length, names()[0]]).toEqual([25, 'H0']);
    await scroll();
    expect(names().at(-1)).toBe('Last');
    expect(asked).toEqual([
      '/vendors/VEN1/accounts/paid page=0&size=25 loader',
      '/vendors/VEN1/accounts/paid page=1&size=25 unseen',
      '/vendors/VEN1/accounts/paid page=1&size=25 unseen',
    ]);
  });

  it.each<[CompanyListType, object, string[]]>([
    [
      'GET_USER_LIST',
      { usersList: [rep('de Vries'), rep('Park'), rep('Abel')] },
      ['Abel Jo', 'Park Jo', 'de Vries Jo'],
    ],
    ['GET_VIEW_REPS', { accountsList: [rep('Park'), rep('Abel')] }, ['Park Jo', 'Abel Jo']],
    [
      'GET_ELIMINATED_IDNS',
      { idnsList: [{ customerName: 'B' }, { companyName: 'A' }], totalNoOfRecords: 2 },
      ['B', 'A'],
    ],
  ])('%s has one page, in its own order', async (listType, answer, names) => {
    const list = await open(listType, answered({ totalNoOfRecords: 9, ...answer }));
    expect(list.names()).toEqual(names);
    await list.scroll();
    expect(list.asked).toHaveLength(1);
  });

  it.each([
    [refused, 'No Records Found.'],
    [lost, 'Please reload to see the List'],
    [answered({}), undefined],
  ])('says after %j why it is empty', async (answer, message) => {
    expect((await open('GET_USER_LIST', answer)).says()).toBe(message);
  });
});
