import { inject, injectAsync, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { BehaviorSubject, lastValueFrom } from 'rxjs';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CommonService } from '../../core/http/common.service';
import { failureDetail, failureMessage, HttpFailure } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { within } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { RegistrationAccount, RegistrationRequest, RegistrationStatus } from '../registration/registration-status';
import { nextStep, stepBack } from '../registration/registration-steps';
import { TrainingCourse } from './training-course';

/** The package that the user has chosen for checkout. */
export interface UserBuyoutsReference {
  userSubscribed: boolean | null;
  tosSignedBy: boolean | null;
  donotShow: boolean;
  selectedPackageOid: string;
  contractOid: string | null;
  contractPlanOid: string | null;
}

/** The details for the purchase of a criminal background check. */
export interface CbcAddonAttributes {
  type: 'CBC';
  userOid?: string;
  /** Empty before the first purchase. */
  status?: string;
  /** The id under which the check for the state of residence can be bought. */
  sorAttributeOid?: string;
  /** The partner's ids of the states of employment and of residence. */
  sopRefId: string;
  sorRefId: string;
  intlRep?: boolean;
}

/** Keeps the state of a representative's registration or purchase, and decides which page comes next. */
@Service()
export class PricingService {
  private readonly http = inject(HttpService);
  private readonly common = inject(CommonService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly questions = injectAsync(() => import('../../core/ui/overlays/questions').then((m) => m.Questions));

  /** The name of the flow, for analytics. */
  readonly fbaCategory$ = this.startingWith<string | null>(null);
  /** Where the flow began, which decides where it leads back to. */
  readonly whereRouterFrom$ = this.startingWith<string | null>(null);

  readonly selectIDNs$ = this.startingWith<readonly string[]>([]);
  readonly registrationStatus$ = this.startingWith<RegistrationStatus | null>(null);
  readonly selectedUserProfile$ = this.startingWith<Partial<UserProfile> | null>(null);
  readonly isFromFabAddAccount$ = this.startingWith(false);
  readonly accountCount$ = this.startingWith(0);
  readonly isNonTraditionalUser$ = this.startingWith(false);
  readonly nonTraditionalCouponId$ = this.startingWith<string | null>(null);

  readonly addOnSelectedId$ = this.startingWith('');
  readonly selectedPackageOid$ = this.startingWith('');
  readonly userBuyoutsReference$ = this.startingWith<UserBuyoutsReference | null>({
    userSubscribed: null,
    tosSignedBy: null,
    donotShow: false,
    selectedPackageOid: '',
    contractOid: null,
    contractPlanOid: null,
  });
  /** The company has exceeded the limit of its contract, so a support ticket follows the purchase. */
  readonly prepaidContractForceST$ = this.startingWith(false);
  readonly restrictServicePackagesRoute$ = this.startingWith(false);
  readonly restrictPackageBuyoutPage$ = this.startingWith(false);
  readonly attentionMessage$ = this.startingWith<string | null>(null);

  /** The course being bought or launched. */
  selectedCourse: TrainingCourse | null = null;
  selectedCbcAddonAttributes: CbcAddonAttributes | undefined;
  /** The modal where the registration began. It closes when the next page opens. */
  modalViewController: { dismiss(): Promise<unknown> } | undefined;

  constructor() {
    this.profiles.sessionEnds.subscribe(() => {
      this.selectedCourse = null;
      this.selectedCbcAddonAttributes = undefined;
      this.modalViewController = undefined;
    });
  }

  get fbaCategory(): string | null {
    return this.fbaCategory$.value;
  }

  /** Reports an event to analytics, with the user's current flow as its category. */
  track(action: string, parameters: object): void {
    this.analytics.trackRequestEvent(action, { category: this.fbaCategory, action, ...parameters });
  }

  /** Continues the registration for an account. An account without visits in person may first have to be upgraded. */
  async completeRegistrationFlow(
    account: RegistrationAccount,
    origin: string,
    modal?: PricingService['modalViewController'],
  ): Promise<void> {
    if (modal) this.modalViewController = modal;
    await (account.expressRegistered
      ? this.checkVcUpgradeEligibility(account, origin)
      : this.callRegistrationStatus(account, origin));
  }

  /** Continues the registration for an account. Every member of the account may be missing. */
  async callRegistrationStatus(account: RegistrationAccount, origin: string | null = null): Promise<void> {
    const { customerOid, repOid, vendorRepOid, companyName, customerCompanyName } = account;
    await this.getRegistrationStatus({
      selectedIdns: customerOid ? [customerOid] : [],
      repOid: repOid || vendorRepOid,
      companyName: companyName || customerCompanyName,
      origin,
    });
  }

  /** Loads the status of the registration and opens its next page, or shows why that failed. */
  async getRegistrationStatus(request: RegistrationRequest): Promise<void> {
    const isHere = this.arrivals.stay();
    const status = await this.askStatus(request, 100).catch((failure: HttpFailure) => this.showRefusal(failure));
    if (status && isHere()) await this.registrationLandingFlow(status, request);
  }

  /**
   * Loads the status without opening a page. Rejects if the server refuses. After any other failure, the user is told
   * why, and the result is undefined.
   */
  async getRegistrationStatusApi(entry: HttpServiceConfig, query: string): Promise<RegistrationStatus | undefined> {
    const answer = this.http.getCall<RegistrationStatus>(`${environment.profileApiBaseUri}${entry.url}?${query}`);
    try {
      return await lastValueFrom(answer, { defaultValue: undefined });
    } catch (failure) {
      if (failure instanceof HttpFailure && failure.status === 400) throw failure;
      // A request that was repeated with a new token passes on every failure without showing it.
      this.ui.showAlert(failureMessage(failure));
      return undefined;
    }
  }

  /**
   * Opens the pricing pages for a new purchase, without the state of an earlier registration or purchase. Resolves with
   * whether they have opened.
   */
  async startPurchase(origin: string): Promise<boolean> {
    this.selectIDNs$.next([]);
    this.registrationStatus$.next(null);
    this.endNonTraditional();
    // Only the buyout page finds out whether there is an overage.
    if (origin !== 'package_buyout') this.prepaidContractForceST$.next(false);
    this.whereRouterFrom$.next(origin);
    return this.arrivals.open('/pricing-model');
  }

  /** The discounted membership is for a single purchase only. */
  endNonTraditional(): void {
    this.isNonTraditionalUser$.next(false);
    this.nonTraditionalCouponId$.next(null);
  }

  /** The representative has a package again, so the app doesn't offer another one until they sign out. */
  endBuyout(): void {
    this.restrictPackageBuyoutPage$.next(true);
    this.prepaidContractForceST$.next(false);
  }

  /** Ends a flow in which nothing was left to pay. */
  goToDecidedPage(): void {
    if (this.isPaid) this.goToAccountsList();
    else void this.openAccountsAsPaid();
  }

  /** Ends the flow and opens the accounts list. */
  goToAccountsList(): void {
    if (this.isPaid) void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
    else void this.openAccountsAsPaid();
    this.track('PF_Completed', { label: 'redirectTo:AccountsList' });
    this.fbaCategory$.next(null);
    this.attentionMessage$.next(null);
  }

  /** Leaves the pricing pages for the page where the flow began. */
  pricingBackBtnCase(origin: string | null): void {
    const { redirectTo, url, records } = stepBack(origin, this.isPaid);
    this.track(`PF_Back_To_${redirectTo}`, { redirectTo });
    if (url) void this.arrivals.open(url, records);
    else this.goToAccountsList();
  }

  /** Tells the user what to settle outside the app. */
  handleSupportTicketCase(message: string): void {
    this.alert('accounts.label.attention', message);
  }
  handleErrorResponseAlert(message: string): void {
    this.alert('common.alert', message);
  }

  /** A value that is reset when the user signs out. */
  private startingWith<T>(start: T): BehaviorSubject<T> {
    const value = new BehaviorSubject(start);
    this.profiles.sessionEnds.subscribe(() => value.next(start));
    return value;
  }

  private get isPaid(): boolean {
    return !!this.profiles.getLoginUserProfile().paidUser;
  }

  /** Shows a loader only if the answer takes longer than `loaderDelay`. */
  private async askStatus(request: RegistrationRequest, loaderDelay: number): Promise<RegistrationStatus | undefined> {
    const { selectedIdns, repOid, profile } = request;
    const { oid = '', vendorOid = '' } = this.profiles.getLoginUserProfile();
    const entry = ServiceCatalogue.SUPPLIER_APP_MULTI_SEARCH_CONFIG.GET_REGISTRATION_STATUS;
    const url = `${entry.url}/${profile?.oid ?? oid}/registrationstatus`;
    const query = this.common.updateObjectToURl({ selectedIdns: selectedIdns.join(), repOid: repOid ?? '', vendorOid });

    const answer = this.getRegistrationStatusApi({ ...entry, url }, query);
    const isOver = answer.catch(() => undefined).then(() => true);
    const isQuick = await within(loaderDelay, isOver, false);
    return isQuick ? answer : this.ui.whileLoading(() => answer);
  }

  private async registrationLandingFlow(status: RegistrationStatus, request: RegistrationRequest): Promise<void> {
    const { selectedIdns, origin = null, profile = null } = request;
    void this.modalViewController?.dismiss();
    this.selectIDNs$.next(selectedIdns);
    this.registrationStatus$.next(status);
    this.whereRouterFrom$.next(origin);
    this.selectedUserProfile$.next(profile);

    const { userId, fein, vendorOid, oid: userOid } = profile ?? this.profiles.getLoginUserProfile();
    const user = { userId, fein, vendorOid, userOid };
    const { landingPage, repOid: vendorRepOid, vcOid, rrpqsAnswered, tiersList } = status;
    const standing = { landingPage, vendorRepOid, vcOid, selectedIdns: selectedIdns.join(), rrpqsAnswered };
    this.track('PF_Registration_Status', { ...user, ...standing });
    if (tiersList && !tiersList.some(({ eligible }) => eligible)) {
      this.handleSupportTicketCase(this.texts.getValue('pricing.supportTicketInfo'));
      return;
    }

    const { action, parameters, url, records } = nextStep(status, request);
    this.track(action, { ...user, ...parameters });
    if (url) await this.arrivals.open(url, records);
    else this.goToAccountsList();
  }

  /** If a representative is registered without visits in person, only some health systems let the app continue. */
  private async checkVcUpgradeEligibility(account: RegistrationAccount, origin: string): Promise<void> {
    const { customerOid = '', repOid } = account;
    const isHere = this.arrivals.stay();
    const status = await this.askStatus({ selectedIdns: [customerOid], repOid }, 0).catch((failure: HttpFailure) => {
      const isDisabled = failure.problem.status === 400 && failureDetail(failure).includes('Registration disabled');
      if (isDisabled) this.sendToWebBrowser();
      else this.showRefusal(failure);
    });
    if (!status || !isHere()) return;
    if (!status.expressRegistered) await this.callRegistrationStatus(account, origin);
    else if (status.brevaultCustomer) await this.openVcUpgradeDialog(account, origin);
    else this.sendToWebBrowser();
  }

  private async openVcUpgradeDialog(account: RegistrationAccount, origin: string): Promise<void> {
    const header = this.texts.getValue('accounts.label.completeRegistration');
    const message = this.texts.getValue('accounts.label.completeRegistrationMessage');
    const questions = await this.questions();
    const isWanted = await questions.ask({ header, message }, { 'common.continue': true, 'common.cancel': false });
    if (isWanted) await this.callRegistrationStatus(account, origin);
  }

  private sendToWebBrowser(): void {
    const message = this.texts.getValue('accounts.label.completeRegistrationMessage1');
    this.alert('common.alert', message, { backdropDismiss: false });
  }

  private showRefusal(failure: HttpFailure): void {
    const message = failureDetail(failure) || failure.message;
    if (failure.problem.status === 400) this.handleSupportTicketCase(message);
    else this.handleErrorResponseAlert(message);
  }

  /**
   * With nothing left to pay, the user counts as paid. No page opens if the user signs out while that is being stored.
   */
  private async openAccountsAsPaid(): Promise<void> {
    if (!(await this.profiles.update({ paidUser: true }))) return;
    await this.arrivals.open('/supplier-menu/accounts', undefined, 'root');
  }

  private alert(title: string, message: string, options: AlertOptions = {}): void {
    const buttons = [this.texts.getValue('common.OK')];
    this.ui.showConfirmAlert({ header: this.texts.getValue(title), message, buttons, ...options });
  }
}
