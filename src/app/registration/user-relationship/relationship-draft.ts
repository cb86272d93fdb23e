/*
 * Holds one account and the relationship loaded for it as signals, which pages read and change
 * through methods. Opening an account empties the relationship, then requests the details and, if
 * they contain a summary, the places; both answers are merged in one step. Edits replace the
 * changed object and leave the others as they are, so callers must pass questions, groups and
 * places taken from the current relationship. An answer that arrives after another account was
 * opened is dropped.
 */
import { computed, inject, Service, signal } from '@angular/core';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { isSessionOver, ResponseErrorItem } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { withoutTags } from '../../core/localization/without-tags';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { RegisteringAccount } from '../registering-account';
import {
  CustomerLocationsAndDepartments,
  LocationGroup,
  Place,
  Question,
  relationshipOf,
  RepRiskSummary,
  tickLocation,
  turnGroup,
} from './relationship';

interface RiskDetails {
  RepRiskSummary?: RepRiskSummary;
  nonTraditionalDepartments?: { departmentId: string }[] | null;
}

const { GET_RRP_DETAILS, GET_CUSTOMER_DEPARTMENTS } =
  ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.SUPPLIER_DASH_REP_RISK_PROFILE_SERVICES_CONFIG;

/**
 * Can be shared by all drafts, because edits build new objects and never change this one.
 */
const empty = relationshipOf({}, []);

/** The representative's answers on the page. They live as long as the page, which stays open during a purchase. */
@Service({ autoProvided: false })
export class RelationshipDraft {
  private readonly http = inject(HttpService);
  private readonly ui = inject(UiHelperService);

  private readonly selectedAccount = signal<RegisteringAccount | undefined>(undefined);
  /**
   * False also while no account is open or when rrpqsAnswered is undefined; only an explicit false
   * makes it a registration.
   */
  readonly account = this.selectedAccount.asReadonly();
  /** Whether the representative answers for the first time. Later, the same page changes the answers. */
  readonly isRegistration = computed(() => this.account()?.rrpqsAnswered === false);
  private readonly told = signal(empty);
  readonly relationship = this.told.asReadonly();
  private readonly state = signal<'loading' | 'loaded' | 'failed'>('loading');
  readonly status = this.state.asReadonly();

  async open(account: RegisteringAccount): Promise<void> {
    // The copy gives each call its own object, which load() compares by identity. Opening the same
    // account again therefore also outdates a load that is still running.
    this.selectedAccount.set({ ...account, customerCompanyName: withoutTags(account.customerCompanyName) });
    await this.load();
  }

  /**
   * Can be called again after a failure, since it reads the account that open() has stored.
   * Without an account it does nothing.
   */
  async load(): Promise<void> {
    const account = this.account();
    if (!account) return;
    const isOther = () => account !== this.account();
    // Emptied before the first request, so that the answers for the previous account are not shown
    // or edited while the new ones load.
    this.told.set(empty);
    this.state.set('loading');
    const details = await this.http.answerTo<RiskDetails>(GET_RRP_DETAILS, { repOid: account.vendorRepOid });
    // Needed after each wait: a late answer would otherwise overwrite the relationship of the
    // account opened since. The newer load sets the status itself.
    if (isOther()) return;
    const { RepRiskSummary: summary, nonTraditionalDepartments } = details ?? {};
    // Without a summary the places are not requested, and places stays undefined, which leads to
    // the failed status below.
    const places = summary && (await this.loadPlaces(account.customerOid));
    if (isOther()) return;
    if (places) {
      // Passing undefined makes relationshipOf keep the stored ids as they are, so that saving
      // does not lose places that could not be listed.
      const listed = places === 'refused' ? undefined : places;
      this.told.set(relationshipOf(summary, nonTraditionalDepartments ?? [], listed));
    }
    this.state.set(places ? 'loaded' : 'failed');
  }

  answer(answered: Question, answer: boolean): void {
    // Compares by identity, not by id. A question object from before an earlier change matches
    // nothing, and the call then has no effect.
    const change = (question: Question) => (question === answered ? { ...question, answer } : question);
    this.told.update((told) => ({
      ...told,
      questions: told.questions.map(change),
      ownQuestions: told.ownQuestions.map(change),
      onSite: change(told.onSite),
    }));
  }

  turnGroup(turned: LocationGroup, isChosen: boolean): void {
    this.changeGroup(turned, turnGroup(turned, isChosen));
  }

  /**
   * The location must be one of the group's own objects, and the group must be in the current
   * relationship; after each tick both are new objects.
   */
  tickLocation(group: LocationGroup, location: Place, isChosen: boolean): void {
    this.changeGroup(group, tickLocation(group, location, isChosen));
  }

  tickDepartment(ticked: Place, isChosen: boolean): void {
    this.told.update((told) => ({
      ...told,
      departments: told.departments.map((place) => (place === ticked ? { ...place, isChosen } : place)),
    }));
  }

  private changeGroup(old: LocationGroup, changed: LocationGroup): void {
    this.told.update((told) => ({
      ...told,
      locations: told.locations.map((group) => (group === old ? changed : group)),
    }));
  }

  /** A refusal may mean that there are no places to choose from. Other failures resolve with undefined. */
  private async loadPlaces(customerOid: string): Promise<CustomerLocationsAndDepartments | 'refused' | undefined> {
    const answer = await this.http.call<CustomerLocationsAndDepartments>(GET_CUSTOMER_DEPARTMENTS, { customerOid });
    if (answer.end === 'answered') return answer.value;
    if (answer.end !== 'refused') return undefined;
    const error = answer.failure as ResponseErrorItem;
    // An ended session logs the user out instead of showing the message. Either way the caller
    // gets a refusal.
    if (isSessionOver(error)) this.ui.autoLogout(error);
    else this.ui.showAlert(error.longMessage);
    return 'refused';
  }
}
