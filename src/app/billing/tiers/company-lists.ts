import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { fillPath } from '../../core/catalogue/fill-path';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { CallResult } from '../../core/http/http.service';
import { withoutTags } from '../../core/localization/without-tags';
import { singly } from '../../core/time/turns';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Page } from '../../kit/paged-list/paged-list';
import { ActiveIdnEntry } from './downgrade';
import { TierRequests } from './tier-requests';

const companyList: LazyPage = () => import('./company-list/company-list.component').then((m) => m.CompanyListComponent);

/** A health system, or a representative with their e-mail address. */
export interface CompanyListRow {
  name: string;
  email?: string;
}

interface HealthSystem {
  /** May contain HTML. */
  customerName?: string;
  companyName?: string;
}
interface Rep {
  firstName: string | null;
  lastName: string | null;
  userId: string;
}
interface Reply {
  activeIDNSList?: HealthSystem[];
  idnsList?: HealthSystem[];
  usersList?: Rep[];
  accountsList?: Rep[];
  totalNoOfRecords?: number | null;
}

export const PAGE_SIZE = 25;

const healthSystems = (rows: unknown): CompanyListRow[] =>
  listOf<HealthSystem>(rows).map(({ customerName, companyName }) => ({
    name: withoutTags(customerName || companyName),
  }));
const reps = (rows: readonly Rep[]): CompanyListRow[] =>
  rows.map(({ firstName, lastName, userId }) => ({
    name: [lastName, firstName].filter(Boolean).join(' '),
    email: userId,
  }));

const byLastName = (a: Rep, b: Rep) => ((a.lastName ?? '') < (b.lastName ?? '') ? -1 : 1);

const ofHealthSystems = { screen: 'IDNs-List/Current Health Systems List', isPaged: true, query: '' };
const ofReps = { screen: 'Rep-List/Current Paid Rep List', isPaged: false, query: '' };

/** What differs from one list to the next. */
const lists = {
  GET_IDN_LIST: { ...ofHealthSystems, rows: ({ activeIDNSList }: Reply) => healthSystems(activeIDNSList) },
  GET_ELIMINATED_IDNS: { ...ofHealthSystems, rows: ({ idnsList }: Reply) => healthSystems(idnsList) },
  GET_USER_LIST: {
    ...ofReps,
    query: 'userType=PAID&userStatus=ACT',
    rows: ({ usersList }: Reply) => reps(listOf<Rep>(usersList).sort(byLastName)),
  },
  GET_VIEW_REPS: { ...ofReps, rows: ({ accountsList }: Reply) => reps(listOf(accountsList)) },
};
export type CompanyListType = keyof typeof lists;

/** Loads lists of the health systems and representatives that a company's plan counts. */
@Service()
export class CompanyLists {
  private readonly requests = inject(TierRequests);
  private readonly modals = inject(Modals);
  private readonly analytics = inject(AnalyticsService);

  private readonly once = singly();

  /** Shows a list in a modal. `owner` holds the id that fills the path of the request. */
  async open(listType: CompanyListType, header: string, owner: Record<string, string>): Promise<void> {
    await this.once(() => {
      this.analytics.trackPageView(`Supplier/Tier-Management/Company-Plan-Details/${lists[listType].screen}`);
      return this.modals.open(companyList, { listType, header, owner });
    });
  }

  async load(
    listType: CompanyListType,
    owner: Record<string, string>,
    page: number,
  ): Promise<CallResult<Page<CompanyListRow>>> {
    const list = lists[listType];
    const entry = fillPath(ServiceCatalogue.SUPPLIER_APP_TIER_MANAGEMENT_CONFIG[listType], owner);
    const query = list.isPaged ? `page=${page}&size=${PAGE_SIZE}` : list.query;
    // Only the first page shows a loader, because the user can already read it while the next ones load.
    const answer = await this.requests.ask<Reply>({ ...entry, quiet: page > 0 }, query, owner);
    if (answer.end !== 'answered') return answer;
    const rows = list.rows(answer.value);
    return {
      end: 'answered',
      value: { rows, total: list.isPaged ? (answer.value.totalNoOfRecords ?? 0) : rows.length },
    };
  }

  /** Loads a page of the company's health systems with all their details, to choose which ones to give up. */
  async loadActive(supplierOid: string, page: number): Promise<CallResult<Page<ActiveIdnEntry>>> {
    const entry = fillPath(ServiceCatalogue.SUPPLIER_APP_TIER_MANAGEMENT_CONFIG.GET_ACTIVE_IDN_LIST, { supplierOid });
    const answer = await this.requests.ask<Reply>(
      // After the first page, a loader would cover the checkboxes and block the back key.
      { ...entry, quiet: page > 0 },
      `page=${page}&size=${PAGE_SIZE}&accountName=`,
      { page, size: PAGE_SIZE, accountName: '', supplierOid },
      'GetActiveIDNs_Error',
    );
    if (answer.end !== 'answered') return answer;
    const rows = listOf<ActiveIdnEntry>(answer.value.activeIDNSList);
    // A missing total isn't 0, because then giving up some health systems would look like giving up all.
    const total = answer.value.totalNoOfRecords ?? page * PAGE_SIZE + rows.length;
    return { end: 'answered', value: { rows, total } };
  }
}
