/*
 * Decides what the message modal shows for each code. messageEntry first prepares fragments that
 * several codes share, then builds a table with an entry for every code and returns the one asked
 * for. Texts come from the table of errors, from the localization service, from literals or from
 * the parameters, and the course supplies title and text after a course purchase. Buttons and
 * links hold only the name of an action, which the component looks up among its own methods.
 */
import { environment } from '../../../environments/environment';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { ERRORCODELIST } from '../../core/messages/error-constants';
import { ComplianceMessageDetails, MessageCode, MessageParameters } from '../../core/messages/messages';
import { TrainingCourse } from '../purchase/training-course';

/** The component's methods that a tap can call. */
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
  title?: string;
  /**
   * Each name must be among the icons that the component registers with addIcons, where lockClosed
   * provides 'lock-closed'.
   */
  icon?: 'checkmark' | 'warning' | 'lock-closed';
  /** Whether the icon is repeated before the text. */
  leadsText?: boolean;
  /** The colour of the toolbar and the icon. Defaults to black. */
  color?: 'white' | 'danger' | 'talmor-yellow';
  /**
   * An entry without it depends on its buttons for a way out. FORCE_UPDATE has neither a close
   * button nor an action that closes, so its entry offers the user no way to dismiss the message.
   */
  hasCloseButton?: boolean;
  /** Whether an animated green check mark is shown above the text. */
  isSuccess?: boolean;
  /** HTML. */
  message?: string;
  /** Whether the message comes from the server, with lists and links. */
  isNotice?: boolean;
  /** A link after the message. `after` is the text that follows it. */
  link?: { text: string; action: MessageAction; after?: string };
  /**
   * Shown by the template as given here; an entry such as USER_PROFILE_LOADING has none, so it
   * offers nothing to tap.
   */
  buttons?: readonly { text: string; action: MessageAction; fill?: 'outline' }[];
}

/**
 * Has no side effects of its own, which matters because the component calls it inside a computed
 * signal and may run it again whenever an input changes.
 */
export function messageEntry(
  code: MessageCode,
  parameters: MessageParameters,
  course: TrainingCourse | null,
  texts: LocalizationService,
): MessageModalEntry {
  // The message has two shapes: a string for the payment results, and an object with details for
  // compliance and registration codes.
  const { title, message, sysMessage } = parameters;
  // Taking these names from a string, or from the empty object that replaces a missing message,
  // gives undefined and doesn't throw. The customer name is later inserted by a replacer function,
  // so that characters such as "$&" in a name stay literal instead of acting as a replacement
  // pattern.
  const { customerName, content, documentError, selectedHealthSystemName } = (message ?? {}) as Partial<
    ComplianceMessageDetails & { selectedHealthSystemName: string }
  >;

  // With "as const" the action keeps the literal type 'close'. As a plain string it wouldn't fit
  // MessageAction.
  const ok = [{ text: 'Ok', action: 'close' }] as const;
  const okToLogout = [{ text: 'Ok', action: 'logout' }] as const;
  // Spread it first in an entry, so that the keys after it win: 5186 keeps the Ok button that only
  // closes, while BLOCKED_REP replaces it with the one that logs out.
  const warned: MessageModalEntry = { icon: 'warning', leadsText: true, buttons: ok };
  /** A warning with a link to the unfinished registration step. The text "P…" stands before the link, "S…" after it. */
  const unfinished = (key: string): MessageModalEntry => ({
    ...warned,
    message: fixed(`P${key}`).replace('{{customerName}}', () => markup`${customerName}`),
    link: { text: 'Click here', action: 'openRegUI', after: fixed(`S${key}`) },
  });
  // Continue runs goToAccount, so the step after a payment follows even for the registration that
  // was completed without one.
  const registered: MessageModalEntry = { icon: 'checkmark', buttons: [{ text: 'Continue', action: 'goToAccount' }] };
  // Has no buttons, so PAYMENT_SUCCESS and COUPON_CODE_APPLIED give the user nothing to tap.
  // Entries that need an answer add their own.
  const successful: MessageModalEntry = { color: 'white', isSuccess: true };
  // A message that isn't a string, such as a details object, becomes an empty text here instead of
  // "[object Object]".
  const paid: MessageModalEntry = {
    ...successful,
    title,
    message: typeof message === 'string' ? markup`${message}` : '',
    buttons: [{ text: 'Ok', action: 'goToAccount' }],
  };
  // The order of the spreads matters: the course's name and text replace the title and message
  // from the parameters. If the course is null, the spread adds nothing and those of paid remain.
  const bought: MessageModalEntry = {
    ...paid,
    ...(course && courseBought(course, texts)),
    buttons: [
      { text: 'Launch Course Later', action: 'goToAccount', fill: 'outline' },
      { text: 'Launch Course Now', action: 'showLaunchCourseConfirmation' },
    ],
  };

  // The Record type makes the compiler demand an entry for every MessageCode. The whole table is
  // evaluated on each call, so every expression in it must cope with parameters meant for another
  // code, hence the optional chaining on sysMessage. A system message that is the word 'null' is
  // shown as empty, and CM_7039 falls back to the translated text for an empty documentError as
  // well as a missing one. CARD_PROFILE_SUCCESS takes the text of paid but only closes, so goOn
  // isn't called after it.
  const entries: Record<MessageCode, MessageModalEntry> = {
    SSOP_002: {
      title: 'Warning',
      icon: 'warning',
      color: 'talmor-yellow',
      hasCloseButton: true,
      message: fixed('SSOP_002'),
    },
    SSOP_003: {
      title: 'Frozen Profile',
      icon: 'lock-closed',
      color: 'danger',
      hasCloseButton: true,
      message: fixed('SSOP_003'),
      buttons: [{ text: 'Customer Care', action: 'callCustomerCare' }],
    },
    SSOP_004: {
      title: 'Password Expired',
      color: 'danger',
      hasCloseButton: true,
      message: fixed('SSOP_004'),
      buttons: [{ text: 'Forgot Password', action: 'openForgotPassUrl' }],
    },
    SSO_REF_TOK_EXP: {
      title: 'Message',
      color: 'danger',
      hasCloseButton: true,
      message: fixed('SSO_REF_TOK_EXP'),
      buttons: [{ text: 'OK', action: 'openForgotPassUrl' }],
    },
    AUTO_LOGOUT: {
      ...warned,
      title: 'Warning',
      hasCloseButton: true,
      message: fixed('AUTO_LOGOUT'),
      buttons: [
        { text: 'Web', action: 'openMobileSupportWebUrl', fill: 'outline' },
        { text: 'Email', action: 'launchMail', fill: 'outline' },
        { text: 'Phone', action: 'callCustomerCare', fill: 'outline' },
      ],
    },
    FORCE_UPDATE: {
      ...warned,
      title: 'Update',
      message: 'This version is no longer supported.\nPlease update to the latest version.',
      buttons: [{ text: 'Tap to update', action: 'goToUpdate' }],
    },
    TOUCH_ID_LOADING: {},
    USER_PROFILE_LOADING: { color: 'white', message: 'Please wait while we load your profile.' },

    SYSTEM_MESSAGES: {
      title: sysMessage?.title,
      color: 'white',
      isNotice: true,
      message: sysMessage?.message === 'null' ? '' : sysMessage?.message,
      buttons: [{ text: 'Continue', action: 'closeSystemMessagePopup' }],
    },
    IN_APP_MESSAGE: {
      icon: 'checkmark',
      title: 'Application Message',
      message: markup`${parameters.inAppMessage}`,
      buttons: okToLogout,
    },
    BADGE_DENIED_MESSGAE: {
      icon: 'warning',
      title: 'BADGE DENIED',
      message: markup`${parameters.badgeDeniedMessage}`,
      buttons: okToLogout,
    },
    BLOCKED_REP: { ...warned, title: 'Blocked', message: markup`${parameters.blockedMessage}`, buttons: okToLogout },

    COMPLIANCE_STATUS_SUCCESS_MESSAGE: {
      icon: 'checkmark',
      leadsText: true,
      buttons: ok,
      message: markup`Access Granted!<sup>*</sup> Test Sign In Compliance Message: ${content}

<sup>*</sup>This is not a guarantee that you will be able to print a badge at ${customerName} changes in hospital policies or required documents between now and your visit could affect your compliance. <b>Don't forget to sign in and out at the facility.</b>`,
    },
    5142: unfinished('5142'),
    5132: unfinished('5132'),
    5143: unfinished('5143'),
    5096: {
      ...warned,
      message: markup`Access Denied! test Sign In Compliance Message: ${documentError}

Visit your Docs and Policies to verify all required documents and policies have been uploaded and acknowledged.`,
    },
    5186: { ...warned, message: markup`${content}` },
    3499: { message: markup`${content}`, buttons: ok },
    CM_7039: {
      isNotice: true,
      message: documentError || texts.getValue('checkCompliance.unverifiedDocuments.errorMessage'),
      buttons: ok,
    },

    PAYING_REP_ERROR_MESSAGE: {
      title: 'Inactive Account',
      message: markup`Inactivating this profile would terminate your company's relationship with <b>${parameters.componentMessage}</b> in the Sentrova system .To proceed with this action, Please contact `,
      link: { text: environment.supportEmail, action: 'launchMail' },
      buttons: [{ text: 'ok', action: 'close', fill: 'outline' }],
    },
    REGISTRATION_COMPLETED_WITHOUT_PAYMENT: {
      ...registered,
      message: markup`Thank you for completing your registration for <b>${selectedHealthSystemName}</b>.
Fulfill your compliance requirements to begin interacting with <b>${selectedHealthSystemName}</b>.`,
    },
    REGISTRATION_COMPLETED: {
      ...registered,
      message: markup`Thank you for completing your registration for <b>${selectedHealthSystemName}</b>.
A receipt of this transaction has been emailed to you.

Fulfill your compliance requirements to begin interacting with <b>${selectedHealthSystemName}</b>`,
    },

    PAYMENT_SUCCESS: { ...successful, message: 'Payment Successfully Processed' },
    COUPON_CODE_APPLIED: { ...successful, message: 'Coupon Code Applied' },
    NEW_PRICING_PAYMENT_SUCCESS: paid,
    RRP_INCREMENTAL_PAYMENT_SUCCESS: paid,
    MANAGE_PACKAGE_PAYMENT_SUCCESS: paid,
    MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS: paid,
    DOCUMENT_COURSE_PAYMENT_SUCCESS: bought,
    COURSE_PAYMENT_SUCCESS: bought,
    CARD_PROFILE_SUCCESS: { ...paid, buttons: ok },
  };
  return entries[code];
}

/**
 * Its result overrides the title and message in bought, so it must return just these two keys.
 */
function courseBought({ name, expiryDays }: TrainingCourse, texts: LocalizationService) {
  // 30 gives 'days' and 1 gives 'day'; 0 also gives 'day', because only values above 1 count as
  // plural.
  const dayText = expiryDays > 1 ? 'days' : 'day';
  return { title: name, message: texts.getValue('extras.label.coursePurchaseSuccess', { expiryDays, dayText }) };
}

/** The text for a code in the app's table of errors. */
const fixed = (key: string) => ERRORCODELIST.get(key) ?? '';
