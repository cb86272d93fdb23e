import { inject, Service, signal } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { eventOf } from '../core/catalogue/event-of';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { IdnEntry } from './health-system-search';

interface Customer {
  oid: string;
  name: string;
}

/** The cart that the server keeps for a representative. */
interface IdnCart {
  id?: string | null;
  customers?: Customer[] | null;
}

const { GET_SAVED_IDNS, SAVE_IDNS, UPDATE_IDNS } = ServiceCatalogue.SUPPLIER_APP_MULTI_SEARCH_CONFIG;

/**
 * The health systems that the representative has chosen to register with. The server keeps them in a cart; it learns of
 * changes when the cart is saved.
 */
@Service()
export class HealthSystemCart {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  private readonly chosen = signal<readonly IdnEntry[]>([]);
  /** Without duplicates, in the order in which they were chosen. */
  readonly selectedIDNsList = this.chosen.asReadonly();
  /** Empty if the server has no cart; undefined until the cart has been read. */
  private savedIDNsId: string | undefined;
  /** The ids of the health systems in the last save, until the next load. They may be registered by now. */
  private handedOver: readonly string[] = [];

  constructor() {
    this.profiles.sessionEnds.subscribe(() => {
      this.chosen.set([]);
      this.savedIDNsId = undefined;
      this.handedOver = [];
    });
  }

  add(idn: IdnEntry): void {
    this.chosen.update((idns) => (idns.some(({ oid }) => oid === idn.oid) ? idns : [...idns, idn]));
  }

  remove({ oid: removed }: IdnEntry): void {
    this.chosen.update((idns) => idns.filter(({ oid }) => oid !== removed));
  }

  /** Takes over the server's cart. If the answer is lost, only the health systems of the last save are dropped. */
  async load(): Promise<void> {
    const cart = await this.read();
    if (cart) {
      this.chosen.set(cart.idns);
    } else if (this.handedOver.length) {
      // Only the server knows whether they are registered by now, so the cart must be read before the next save.
      this.chosen.update((idns) => idns.filter(({ oid }) => !this.handedOver.includes(oid)));
      this.savedIDNsId = undefined;
    }
    this.handedOver = [];
  }

  /**
   * Finds out whether the server has a cart to update; resolves with false if the answer is lost. Health systems that
   * were chosen before the cart was first read are added to it.
   */
  async find(): Promise<boolean> {
    const isNew = this.savedIDNsId === undefined;
    const cart = await this.read();
    if (!cart) return false;
    if (isNew) {
      const ticked = this.chosen();
      this.chosen.set(cart.idns);
      ticked.forEach((idn) => this.add(idn));
    }
    return true;
  }

  async save(): Promise<CallResult<unknown>> {
    const customers = this.chosen().map(({ oid, companyName: name }) => ({ oid, name }));
    const answer = await this.send(customers);
    if (answer.end === 'answered') this.handedOver = customers.map(({ oid }) => oid);
    return answer;
  }

  private send(customers: Customer[]): Promise<CallResult<unknown>> {
    if (this.savedIDNsId) {
      this.analytics.trackRequestEvent(eventOf(UPDATE_IDNS), { data: customers });
      return this.http.call({ ...UPDATE_IDNS, appendPathVar: this.savedIDNsId }, customers);
    }
    const { userId, oid: userOid, fein } = this.profiles.getLoginUserProfile();
    const owner = { userId, userOid, fein, source: 'Registration' };
    const counted =
      customers.length > 20
        ? { selectedCustomersCount: customers.length }
        : Object.fromEntries(customers.map(({ oid }, index) => [`customer_${index}`, oid]));
    this.analytics.trackRequestEvent(eventOf(SAVE_IDNS), { ...owner, ...counted });
    return this.http.call(SAVE_IDNS, { ...owner, customers });
  }

  /** A refusal means that there is no cart. After any other failure this resolves with undefined. */
  private async read(): Promise<{ idns: readonly IdnEntry[] } | undefined> {
    const userOid = encodeURIComponent(this.profiles.getLoginUserProfile().oid ?? '');
    this.analytics.trackRequestEvent(eventOf(GET_SAVED_IDNS), { data: userOid });
    const answer = await this.http.call<IdnCart>(GET_SAVED_IDNS, userOid);
    if (answer.end !== 'answered' && answer.end !== 'refused') return undefined;
    const { id, customers }: IdnCart = answer.end === 'answered' ? answer.value : {};
    this.savedIDNsId = id ?? '';
    return { idns: (customers ?? []).map(({ oid, name }) => ({ oid, companyName: name })) };
  }
}
