import { inject, Service } from '@angular/core';
import { LazyPage, Modals } from '../ui/overlays/modals';

/** The messages that the modal can show. Numeric codes, "CM_7039" and "SSOP_…" come from the back ends. */
export type MessageCode =
  // signing in
  | 'SSOP_002'
  | 'SSOP_003'
  | 'SSOP_004'
  | 'SSO_REF_TOK_EXP'
  | 'TOUCH_ID_LOADING'
  | 'USER_PROFILE_LOADING'
  | 'AUTO_LOGOUT'
  | 'FORCE_UPDATE'
  | 'SYSTEM_MESSAGES'
  | 'IN_APP_MESSAGE'
  | 'BLOCKED_REP'
  // the compliance check and badges
  | 'COMPLIANCE_STATUS_SUCCESS_MESSAGE'
  | '5142'
  | '5096'
  | '5132'
  | '5143'
  | '5186'
  | '3499'
  | 'CM_7039'
  | 'BADGE_DENIED_MESSGAE'
  // registration and payment
  | 'PAYING_REP_ERROR_MESSAGE'
  | 'REGISTRATION_COMPLETED_WITHOUT_PAYMENT'
  | 'REGISTRATION_COMPLETED'
  | 'PAYMENT_SUCCESS'
  | 'NEW_PRICING_PAYMENT_SUCCESS'
  | 'MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS'
  | 'RRP_INCREMENTAL_PAYMENT_SUCCESS'
  | 'MANAGE_PACKAGE_PAYMENT_SUCCESS'
  | 'DOCUMENT_COURSE_PAYMENT_SUCCESS'
  | 'COURSE_PAYMENT_SUCCESS'
  | 'CARD_PROFILE_SUCCESS'
  | 'COUPON_CODE_APPLIED';

/** The modal's parameters. Which of them it needs depends on the code. */
export interface MessageParameters {
  message?: string | ComplianceMessageDetails | { selectedHealthSystemName: string };
  title?: string;
  /** The name of the account that would be lost. */
  componentMessage?: string;
  sysMessage?: SystemMessage;
  inAppMessage?: string;
  blockedMessage?: string;
  badgeDeniedMessage?: string;
}

/** How a compliance check ended. */
export interface ComplianceMessageDetails {
  /** The health system. */
  customerName: string;
  /** The server's message. */
  content: string;
  /** The part of the message about documents, as HTML. */
  documentError?: string;
  /** The representative's record at the health system. */
  repOid?: string;
}

/** A notice from the administrators. */
export interface SystemMessage {
  userTypeCode: string;
  title: string;
  /** HTML. */
  message: string;
}

/** The user's choice. There is no result if they only closed the modal. */
export interface MessageModalResult {
  goto?: 'fp' | 'account' | 'logout' | 'smessage';
  /** Only with 'smessage'. */
  hideSysMessage?: boolean;
  /** `errorCode` and `repOid` belong to a registration that a compliance check found unfinished. */
  errorCode?: MessageCode;
  repOid?: string;
}

export const messageModal: LazyPage = () =>
  import('../../session/message-modal/custom-modal.component').then((m) => m.CustomModalComponent);

/** Covers the whole screen. The back key doesn't close it: the user might go back and pay again. */
const payment = { cssClass: 'userProfile-modal-class', stays: true };

/** The look of messages that aren't ordinary pop-ups. With `stays`, only the message's own buttons close it. */
const presentations: Partial<Record<MessageCode, typeof payment>> = {
  FORCE_UPDATE: { cssClass: 'custom-modal-class', stays: true },
  BLOCKED_REP: { cssClass: 'custom-modal-class-br', stays: true },
  SYSTEM_MESSAGES: { cssClass: 'custom-modal-class-sm', stays: true },
  NEW_PRICING_PAYMENT_SUCCESS: payment,
  MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS: payment,
  RRP_INCREMENTAL_PAYMENT_SUCCESS: payment,
  MANAGE_PACKAGE_PAYMENT_SUCCESS: payment,
  DOCUMENT_COURSE_PAYMENT_SUCCESS: payment,
  COURSE_PAYMENT_SUCCESS: payment,
  CARD_PROFILE_SUCCESS: { ...payment, stays: false },
};

/** Shows fixed messages, results and questions over any screen. */
@Service()
export class Messages {
  private readonly modals = inject(Modals);

  /** Resolves when the modal has closed. */
  openMessage(errorCode: MessageCode, parameters: MessageParameters = {}): Promise<MessageModalResult | undefined> {
    const { cssClass, stays } = presentations[errorCode] ?? { cssClass: 'custom-modal-class' };
    const inputs = { errorCode, parameters };
    return stays
      ? this.modals.openBlockingModal<MessageModalResult>(messageModal, inputs, cssClass).closed
      : this.modals.open(messageModal, inputs, cssClass);
  }

  /** Shows why there is no badge, and resolves with the text that the user has read. */
  async openBadgeDenied(reason: string): Promise<string> {
    const badgeDeniedMessage = reason.replace(/^Prevent-/, '');
    await this.openMessage('BADGE_DENIED_MESSGAE', { badgeDeniedMessage });
    return badgeDeniedMessage;
  }
}
