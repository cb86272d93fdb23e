/*
 * Decides whether a change to a document may go ahead, and answers with a single boolean.
 * `toUpload`, `toDelete` and `toRenew` chain questions, a reload of the profile and a permission
 * request; the first one that fails ends the chain, so nothing later is asked or sent. Which links
 * a chain has depends on whether the document is the company's, is itself a renewal, or already
 * has one. A false doesn't say why: the user may have declined or left, a request may have failed,
 * or the company may have locked the document.
 */
import { inject, Service } from '@angular/core';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { HttpService } from '../../core/http/http.service';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { DocumentRequirement, isCompanyDocument } from '../requirement';

/** The questions before an expiring document is deleted, by the status of its renewal. */
const successorMessages: Record<string, string> = {
  Unverified: 'expiringDocDelMsgRenewalUnverified',
  Rejected: 'expiringDocDelMsgRenewalRejected',
};

/**
 * Makes sure that a representative may change a document, and wants to. A company's document is shared by all its
 * representatives, and the company may have locked it.
 */
@Service()
export class DocumentConsent {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  /** Asks before a new file is uploaded. */
  async toUpload(requirement: DocumentRequirement): Promise<boolean> {
    // A representative's own document needs no question, since no one else shares it.
    if (isCompanyDocument(requirement) && !(await this.confirm('common.alert', 'documentRequireMessage'))) return false;
    const isHere = this.arrivals.stay();
    // The last check covers the permission request as well: a user who has left meanwhile must not
    // be taken on to the next step.
    return (await this.refreshProfile()) && (await this.isPermitted(requirement)) && isHere();
  }

  async toDelete(requirement: DocumentRequirement, isRenewal = false): Promise<boolean> {
    // Deleting a renewal takes one question, without the profile or the permission.
    if (isRenewal) return this.confirm('documents.label.removeDocument', 'renewalDocumentDeleteMessage');
    if (requirement.renewalDocSummary) {
      const { docStatus = '' } = requirement.renewalDocSummary;
      // A status without its own message, such as "Verified" or a missing one, gets the general
      // question.
      const message = successorMessages[docStatus] ?? 'confirmationDocDelete';
      return (await this.confirm('documents.label.removeDocument', message)) && this.isPermitted(requirement);
    }
    // The permission comes last, so a company's lock is reported only to a user who has confirmed
    // twice.
    return (
      (await this.confirm('documents.label.removeDocument', 'removeDocumentMessage')) &&
      (await this.refreshProfile()) &&
      (await this.confirm('documents.label.confirmation', 'confirmationDocDelete')) &&
      this.isPermitted(requirement)
    );
  }

  /** Asks before an expiring document is renewed. */
  toRenew(): Promise<boolean> {
    return this.confirm('common.alert', 'renewalUploadPopupInfo', 'renewal-upload-confirmation-popup');
  }

  /**
   * `header` is a complete text key, whereas `message` is the part after "documents.label.".
   */
  private async confirm(header: string, message: string, cssClass?: string): Promise<boolean> {
    const question = {
      cssClass,
      header: this.texts.getValue(header),
      message: this.texts.getValue(`documents.label.${message}`),
    };
    // A question closed without an answer counts as a "no".
    return !!(await this.questions.ask(question, { 'common.cancel': false, 'common.continue': true }));
  }

  /** Returns false if the profile can't be loaded, or if the user has left the page and is asked no more. */
  private async refreshProfile(): Promise<boolean> {
    const { userId = '' } = this.profiles.getLoginUserProfile();
    const isHere = this.arrivals.stay();
    return !!(await this.refresher.authSvUserProfileCC(userId)) && isHere();
  }

  private async isPermitted(requirement: DocumentRequirement): Promise<boolean> {
    // Returns before any request, because only a company can lock a document.
    if (!isCompanyDocument(requirement)) return true;
    const { vendorOid } = this.profiles.getLoginUserProfile();
    const reply = await this.http.answerTo<{ documentEditPermission?: boolean; legalName?: string }>(
      ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG.GET_COMPANY_DOCUMENT_PERMISSION,
      { vendorOid },
    );
    // Without a reply the change is refused, but no alert claims that the document is locked.
    if (!reply) return false;
    if (reply.documentEditPermission !== false) return true;
    // `markup` escapes the name, which comes from the server. The app's own text is added outside
    // it, so that its line break still works.
    this.ui.showConfirmAlert({
      header: this.texts.getValue('common.alert'),
      message: markup`${reply.legalName} ` + this.texts.getValue('documents.label.permissionDocMessage'),
      backdropDismiss: false,
      buttons: [this.texts.getValue('common.ok')],
    });
    return false;
  }
}
