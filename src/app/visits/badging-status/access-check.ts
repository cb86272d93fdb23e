/*
 * Asks whether a visit would be allowed and shows the answer in a message. The registration check,
 * the profile's permission and the compliance check run one after the other, and each can end the
 * process before the next begins. The first one also supplies data for the last: its flag goes
 * into the request and its correlation id into a header.
 */
import { inject, Service } from '@angular/core';
import { RegistrationCheck } from '../../badging/registration-check/registration-check';
import { getFormattedDateAndTimeForStatusCheck, TimeThere } from '../../badging/visit-time';
import { Messages } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { deviceStamp } from '../../core/time/date-formats';
import { Arrivals } from '../../core/ui/arrivals';
import { ComplianceCheck } from '../../session/registration/compliance-check';
import { RepAccount } from '../../session/registration/rep-account';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';

/** What the representative enters about the visit. */
export interface AccessEntries extends TimeThere {
  visitingContact: string;
  visitingContactTitle: string;
  purpose: string;
  /** The ids of the location and of the department. */
  location: string;
  department: string;
}

/** Checks whether the representative would be let in, without planning a visit. */
@Service()
export class AccessCheck {
  private readonly registration = inject(RegistrationCheck);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly compliance = inject(ComplianceCheck);
  private readonly messages = inject(Messages);
  private readonly arrivals = inject(Arrivals);
  private readonly profiles = inject(LoginProfileService);

  /** Resolves when the representative has read the result. */
  async checkAccountAccess(account: RepAccount, entries: AccessEntries): Promise<void> {
    // Taken before the first wait, so that isHere() can later tell whether the user has left in
    // the meantime.
    const isHere = this.arrivals.stay();
    const { customerOid, customerCompanyName: customerName } = account;
    const { oid: userOid, userId: emailId } = this.profiles.getLoginUserProfile();
    const visit = {
      userOid,
      locationOid: entries.location,
      departmentOid: entries.department,
      proposedTime: getFormattedDateAndTimeForStatusCheck(entries),
      origin: 'MOBILE_BADGING',
    } as const;
    // The login's userId goes along as emailId here only; the shared visit data stays without it.
    const checked = await this.registration.checkRtcPrevalidations({ ...visit, emailId }, customerOid);
    // The order saves work: without a registration the profile isn't asked. Whether the user is
    // still here is checked last, after both waits, so nothing is sent for a page that was left.
    if (!checked || !(await this.refresher.mayVisit()) || !isHere()) return;

    const { visitingContact, visitingContactTitle: contactTitle, purpose } = entries;
    const { rtcTriggered, rtcCorrelationId } = checked;
    // The local time is stamped as the request is built, after the earlier checks, so it can be
    // later than the moment the user pressed the button.
    const answer = await this.compliance.checkAccountAccess(
      {
        ...visit,
        customerOid,
        visitingContact,
        contactTitle,
        purpose,
        rtcTriggered,
        localTime: deviceStamp(new Date()),
      },
      account,
      { appendRequestHeaders: { 'correlation-id': rtcCorrelationId } },
    );
    // Without an answer there is no success to show, and the check ends here.
    if (!answer) return;
    // An answer without a text still opens the message, with empty content under the customer's
    // name.
    const message = { customerName, content: answer.Message ?? '' };
    await this.messages.openMessage('COMPLIANCE_STATUS_SUCCESS_MESSAGE', { message });
  }
}
