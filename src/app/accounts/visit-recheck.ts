/*
 * Turns a stored visit into a compliance request for the time of that visit and shows an alert if
 * the representative would be let in. `ComplianceCheck` sends the request and has a refusal
 * explained, so this class adds a message for the good case alone.
 */
import { inject, Service } from '@angular/core';
import { BadgingDao } from '../badging/stored/badging-dao';
import { accountOf, shown } from '../badging/stored/tables';
import { getFormattedDateAndTimeForStatusCheck } from '../badging/visit-time';
import { LocalizationService } from '../core/localization/localization.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { ComplianceCheck } from '../session/registration/compliance-check';

/** Checks, the day before a visit, whether the representative would be let in. */
@Service()
export class VisitRecheck {
  private readonly dao = inject(BadgingDao);
  private readonly compliance = inject(ComplianceCheck);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  /** Does nothing if the visit no longer exists. */
  async checkComplianceStatus(visitId: number): Promise<void> {
    const [visit] = await this.dao.getPlanAVisitById(visitId);
    if (!visit) return;
    const { userOid, customerOid, locationOid, departmentOid } = visit;
    // The time of the visit goes into both time fields of the request, so neither holds the
    // current time.
    const time = getFormattedDateAndTimeForStatusCheck(visit);
    // `shown` undoes the doubled apostrophes of the stored texts, so "O''Neill" is sent as
    // "O'Neill". The account goes along because the explanation of a refusal needs it.
    const answer = await this.compliance.checkAccountAccess(
      {
        userOid,
        customerOid,
        locationOid,
        departmentOid,
        proposedTime: time,
        localTime: time,
        visitingContact: shown(visit.visitingContact),
        contactTitle: visit.visitingContactTitle,
        purpose: shown(visit.purpose),
        origin: 'MOBILE_PLAN_A_VISIT',
        rtcTriggered: false,
      },
      accountOf(visit),
      { loadingMessage: this.texts.getValue('common.loading') },
    );
    // After a refusal there is no answer, and the user has already been told why.
    if (!answer) return;
    this.ui.showConfirmAlert({
      message: this.texts.getValue('accounts.label.checkAccountAccessMessage'),
      backdropDismiss: false,
      buttons: [this.texts.getValue('common.ok')],
    });
  }
}
