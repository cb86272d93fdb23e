import { inject, Service } from '@angular/core';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Arrivals } from '../core/ui/arrivals';
import { Modals } from '../core/ui/overlays/modals';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { RepDetailsReturn, SelectedRepDetails } from '../documents/selected-rep-details';
import { RepDetails } from '../provider/rep-details/rep-details';
import { AppointmentCalls } from './appointment-calls';

const { GET_USER_BY_REP, GET_REP_USER_DETAILS } = ServiceCatalogue.APPOINTMENT_SERVICES_CONFIG;

interface Reply {
  userDetails?: Partial<SelectedRepDetails> | null;
}

/** Opens the details of a representative, given only their oid. */
@Service()
export class RepLookup {
  private readonly calls = inject(AppointmentCalls);
  private readonly details = inject(RepDetails);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);

  /** Closes the open modal, if there is one, and shows the details instead. */
  async open(repOid: string): Promise<void> {
    const isHere = this.arrivals.stay();
    const rep = await this.ui.whileLoading(() => this.find(repOid));
    if (!rep || !isHere()) return;
    // Without these ids, the page could not tell whom to block or call.
    if (!rep.userOid || !rep.userId) {
      this.ui.showAlert();
      return;
    }
    await this.modals.closeTop();
    await this.details.open(rep, { routerNavigation: this.arrivals.url() });
  }

  /** Shows the details again when the user comes back from one of the representative's documents. */
  reopen({ selectedRepDetails, sourceType }: Partial<RepDetailsReturn>): void {
    const routerNavigation = this.arrivals.url();
    if (selectedRepDetails) void this.details.open(selectedRepDetails, { sourceType, routerNavigation });
  }

  private async find(repOid: string): Promise<SelectedRepDetails | undefined> {
    const request = { vendorRepOid: repOid };
    const user = await this.calls.answerTo<Reply>(GET_USER_BY_REP, request);
    const person = user && (await this.calls.answerTo<Reply>(GET_REP_USER_DETAILS, request));
    if (!person) return undefined;
    const { vendorOid = '', userOid = '' } = user.userDetails ?? {};
    const { firstName = '', lastName = '', workPhone = '', userId = '', legalName = '' } = person.userDetails ?? {};
    const { customerOid = '' } = this.profiles.getLoginUserProfile();
    return { customerOid, repOid, vendorOid, userOid, firstName, lastName, workPhone, userId, legalName };
  }
}
