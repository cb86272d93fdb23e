/*
 * Loads the people to invite page by page, from two sources: staff through the appointment calls,
 * representatives through the provider's search. Both loads are tied to the customerOid of the
 * user's profile and ask for an order by company name. They answer in the same shape, so that one
 * list can show either kind.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureCode } from '../../core/http/failures';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { PageAnswer, PageStart } from '../../kit/paged-list/paged-list';
import { ProviderRepQuery, ProviderReps } from '../../provider/provider-reps';
import { AppointmentCalls, pageQuery } from '../appointment-calls';
import { AppointmentInvitee, invitee } from '../invitee';
import { PAGE_SIZE } from '../searched-list';

const { GET_ALL_INVITEES_FOR_APPOINTMENT } = ServiceCatalogue.APPOINTMENT_SERVICES_CONFIG;

/** Loads the people whom hospital staff can invite: colleagues, and representatives who are not blocked. */
@Service()
export class Guests {
  private readonly calls = inject(AppointmentCalls);
  private readonly reps = inject(ProviderReps);
  private readonly profiles = inject(LoginProfileService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Pages by the index of the first row, whereas loadReps pages by number. A search text is
   * compared as inviteeUserId and is left out of the query if empty.
   */
  loadStaff(searchString: string | undefined, { startIndex }: PageStart): Promise<PageAnswer<AppointmentInvitee>> {
    const { customerOid } = this.profiles.getLoginUserProfile();
    const wanted = { isFiltered: 'true', actorTypeCode: 'BUYR', customerOid };
    const search = searchString ? { inviteeUserId: searchString } : {};
    const query = { ...pageQuery(startIndex), sort: 'legalName', dir: 'asc', ...wanted, ...search };
    return this.calls.page(GET_ALL_INVITEES_FOR_APPOINTMENT, query, 'InviteeList');
  }

  /**
   * Resolves to a page of invitees, to "refused", or to undefined if the request ended in any
   * other way.
   */
  async loadReps(
    searchString: string | undefined,
    { page, quiet }: PageStart,
  ): Promise<PageAnswer<AppointmentInvitee>> {
    const { customerOid: providerOid = '' } = this.profiles.getLoginUserProfile();
    const query: ProviderRepQuery = {
      providerOid,
      page,
      size: PAGE_SIZE,
      ...(searchString && { searchString }),
      sort: 'legalName,asc',
      filterBlockedRep: true,
    };
    // Names the tracked request, and with the suffix "_Failure" also a refusal.
    const event = eventOf(GET_ALL_INVITEES_FOR_APPOINTMENT);
    this.analytics.trackRequestEvent(event, query);
    const loadingMessage = this.texts.getValue('appointments.inviteRep.loading');
    const answer = await this.reps.load(query, { quiet, loadingMessage });
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent(`${event}_Failure`, { status: failureCode(answer.failure) });
      return 'refused';
    }
    // Returns undefined and not an empty page, so that a load without an answer can't pass for a
    // search without hits.
    if (answer.end !== 'answered') return undefined;
    // The representative's oid becomes the invitee's actorOid, by which the modal recognises who
    // is invited already.
    const { rows, total } = answer.value;
    return { rows: rows.map((rep) => invitee(rep, rep.oid, rep.legalName, rep.docAlertStatus)), total };
  }
}
