import { environment } from '../../../environments/environment';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { ERRORCODELIST } from '../../core/messages/error-constants';
import { ComplianceMessageDetails, MessageCode, MessageParameters } from '../../core/messages/messages';
import { TrainingCourse } from '../training-course';

/** The component's names for what a tap does. */
export type MessageAction =
  | 'close'
  | 'logout'
  | 'goToAccount'
  | 'openForgotPassUrl'
  | 'openRegUI'
  | 'showLaunchCourseConfirmation'
  | 'callCustomerCare'
  | 'launchMail'
  | 'openMobileSupportWebUrl'
  | 'goToUpdate'
  | 'closeSystemMessagePopup';

/** What the modal shows for one code. */
export interface MessageModalEntry {
  title: string;
  icon: '' | 'checkmark' | 'warning' | 'lock-closed';
  /** Stands before the text once more. */
  leadsText: boolean;
  /** Of the bar and the icon. */
  color: 'black' | 'white' | 'danger' | 'talmor-yellow';
  hideCloseButton: boolean;
  /** A green check mark draws itself over the text. */
  isSuccess: boolean;
  /** HTML. */
  message: string;
  /** Written by the back ends, with lists and links. */
  isNotice: boolean;
  /** Ends the message, or goes on with it. */
  link?: { text: string; action: MessageAction; after?: string };
  buttons: readonly MessageButton[];
}

interface MessageButton {
  text: string;
  action: MessageAction;
  fill?: 'outline';
}

const plain: MessageModalEntry = {
  title: '',
  icon: '',
  leadsText: false,
  color: 'black',
  hideCloseButton: true,
  isSuccess: false,
  message: '',
  isNotice: false,
  buttons: [],
};

const ok: readonly MessageButton[] = [{ text: 'Ok', action: 'close' }];
const okToLogout: readonly MessageButton[] = [{ text: 'Ok', action: 'logout' }];
const okToAccount: readonly MessageButton[] = [{ text: 'Ok', action: 'goToAccount' }];
const continueToAccount: readonly MessageButton[] = [{ text: 'Continue', action: 'goToAccount' }];
const launchCourse: readonly MessageButton[] = [
  { text: 'Launch Course Later', action: 'goToAccount', fill: 'outline' },
  { text: 'Launch Course Now', action: 'showLaunchCourseConfirmation' },
];

export function messageEntry(
  code: MessageCode,
  parameters: MessageParameters,
  course: TrainingCourse | null,
  texts: LocalizationService,
): MessageModalEntry {
  const { title = '', message, sysMessage } = parameters;
  const { customerName, content, documentError } = (message ?? {}) as Partial<ComplianceMessageDetails>;
  const { selectedHealthSystemName: healthSystem } = (message ?? {}) as { selectedHealthSystemName?: string };

  const told = { ...plain, icon: 'checkmark' } as const;
  const checked = { ...told, leadsText: true, buttons: ok } as const;
  /** Leads to the registration step that would mend it. */
  const unfinished = (key: string): MessageModalEntry => ({
    ...checked,
    message: fixed(`P${key}`).replace('{{customerName}}', () => markup`${customerName}`),
    link: { text: 'Click here', action: 'openRegUI', after: fixed(`S${key}`) },
  });
  const successful = { ...plain, color: 'white', isSuccess: true } as const;
  const result = { ...successful, title, message: typeof message === 'string' ? markup`${message}` : '' } as const;

  const bought = { ...result, ...(course && courseBought(course, texts)), buttons: launchCourse };

  const entries: Record<MessageCode, MessageModalEntry> = {
    SSOP_002: {
      ...plain,
      title: 'Warning',
      icon: 'warning',
      color: 'talmor-yellow',
      hideCloseButton: false,
      message: fixed('SSOP_002'),
    },
    SSOP_003: {
      ...plain,
      title: 'Frozen Profile',
      icon: 'lock-closed',
      color: 'danger',
      hideCloseButton: false,
      message: fixed('SSOP_003'),
      buttons: [{ text: 'Customer Care', action: 'callCustomerCare' }],
    },
    SSOP_004: {
      ...plain,
      title: 'Password Expired',
      color: 'danger',
      hideCloseButton: false,
      message: fixed('SSOP_004'),
      buttons: [{ text: 'Forgot Password', action: 'openForgotPassUrl' }],
    },
    SSO_REF_TOK_EXP: {
      ...plain,
      title: 'Message',
      color: 'danger',
      hideCloseButton: false,
      message: fixed('SSO_REF_TOK_EXP'),
      buttons: [{ text: 'OK', action: 'openForgotPassUrl' }],
    },
    AUTO_LOGOUT: {
      ...checked,
      title: 'Warning',
      hideCloseButton: false,
      message: fixed('AUTO_LOGOUT'),
      buttons: [
        { text: 'Web', action: 'openMobileSupportWebUrl', fill: 'outline' },
        { text: 'Email', action: 'launchMail', fill: 'outline' },
        { text: 'Phone', action: 'callCustomerCare', fill: 'outline' },
      ],
    },
    FORCE_UPDATE: {
      ...checked,
      title: 'Update',
      message: 'This version is no longer supported.\nPlease update to the latest version.',
      buttons: [{ text: 'Tap to update', action: 'goToUpdate' }],
    },
    TOUCH_ID_LOADING: plain,
    USER_PROFILE_LOADING: { ...plain, color: 'white', message: 'Please wait while we load your profile.' },

    SYSTEM_MESSAGES: {
      ...plain,
      title: sysMessage?.title ?? '',
      color: 'white',
      isNotice: true,
      message: !sysMessage?.message || sysMessage.message === 'null' ? '' : sysMessage.message,
      buttons: [{ text: 'Continue', action: 'closeSystemMessagePopup' }],
    },
    IN_APP_MESSAGE: {
      ...told,
      title: 'Application Message',
      message: markup`${parameters.inAppMessage}`,
      buttons: okToLogout,
    },
    BADGE_DENIED_MESSGAE: {
      ...told,
      title: 'BADGE DENIED',
      message: markup`${parameters.badgeDeniedMessage}`,
      buttons: okToLogout,
    },
    BLOCKED_REP: {
      ...checked,
      title: 'Blocked',
      message: markup`${parameters.blockedMessage}`,
      buttons: okToLogout,
    },

    COMPLIANCE_STATUS_SUCCESS_MESSAGE: {
      ...checked,
      message: markup`Access Granted!<sup>*</sup> Test Sign In Compliance Message: ${content}

<sup>*</sup>This is not a guarantee that you will be able to print a badge at ${customerName} changes in hospital policies or required documents between now and your visit could affect your compliance. <b>Don't forget to sign in and out at the facility.</b>`,
    },
    5142: unfinished('5142'),
    5132: unfinished('5132'),
    5143: unfinished('5143'),
    5096: {
      ...checked,
      message: markup`Access Denied! test Sign In Compliance Message: ${documentError}

Visit your Docs and Policies to verify all required documents and policies have been uploaded and acknowledged.`,
    },
    5186: { ...checked, message: markup`${content}` },
    3499: { ...plain, message: markup`${content}`, buttons: ok },
    CM_7039: {
      ...plain,
      isNotice: true,
      message: documentError || texts.getValue('checkCompliance.unverifiedDocuments.errorMessage'),
      buttons: ok,
    },

    PAYING_REP_ERROR_MESSAGE: {
      ...plain,
      title: 'Inactive Account',
      message: markup`Inactivating this profile would terminate your company's relationship with <b>${parameters.componentMessage}</b> in the Sentrova system .To proceed with this action, Please contact `,
      link: { text: environment.supportEmail, action: 'launchMail' },
      buttons: [{ text: 'ok', action: 'close', fill: 'outline' }],
    },
    REGISTRATION_COMPLETED_WITHOUT_PAYMENT: {
      ...told,
      message: markup`Thank you for completing your registration for <b>${healthSystem}</b>.
Fulfill your compliance requirements to begin interacting with <b>${healthSystem}</b>.`,
      buttons: continueToAccount,
    },
    REGISTRATION_COMPLETED: {
      ...told,
      message: markup`Thank you for completing your registration for <b>${healthSystem}</b>.
A receipt of this transaction has been emailed to you.

Fulfill your compliance requirements to begin interacting with <b>${healthSystem}</b>`,
      buttons: continueToAccount,
    },

    PAYMENT_SUCCESS: { ...successful, message: 'Payment Successfully Processed' },
    COUPON_CODE_APPLIED: { ...successful, message: 'Coupon Code Applied' },
    NEW_PRICING_PAYMENT_SUCCESS: { ...result, buttons: okToAccount },
    RRP_INCREMENTAL_PAYMENT_SUCCESS: { ...result, buttons: okToAccount },
    MANAGE_PACKAGE_PAYMENT_SUCCESS: { ...result, buttons: okToAccount },
    MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS: { ...result, buttons: okToAccount },
    DOCUMENT_COURSE_PAYMENT_SUCCESS: bought,
    COURSE_PAYMENT_SUCCESS: bought,
    CARD_PROFILE_SUCCESS: { ...result, buttons: ok },
  };
  return entries[code];
}

function courseBought({ name, expiryDays }: TrainingCourse, texts: LocalizationService) {
  const dayText = expiryDays > 1 ? 'days' : 'day';
  return { title: name, message: texts.getValue('extras.label.coursePurchaseSuccess', { expiryDays, dayText }) };
}

/** The same words stand in the app's table of errors. */
const fixed = (key: string) => ERRORCODELIST.get(key) ?? '';
