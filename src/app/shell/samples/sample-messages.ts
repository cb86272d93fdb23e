/*
 * Supplies invented parameters with which each message of the app can be opened without a server.
 * The record's type demands an entry for every message code except the two it excludes, so a new
 * code fails to compile until it has an entry here. Codes whose messages take the same shape share
 * one constant. The course at the end is no message parameter: the samples page puts it into the
 * pricing service before it opens a message about a course.
 */
import { MessageCode, MessageParameters } from '../../core/messages/messages';
import { TrainingCourse } from '../../session/purchase/training-course';

/**
 * The numeric codes use this object as it is. COMPLIANCE_STATUS_SUCCESS_MESSAGE and CM_7039 spread
 * it into a copy with one field replaced, so the shared object stays unchanged.
 */
const check = {
  customerName: 'Northfield Health',
  content: 'Your badge cannot be issued: the health system has not confirmed your department yet.',
  documentError: 'Influenza Vaccination has expired. HIPAA Training is missing.',
  repOid: '4101',
};
/**
 * Here `message` is an object that holds the name, while in `paid` it is the text itself; the two
 * are not interchangeable.
 */
const registered = { message: { selectedHealthSystemName: 'Northfield Health' } };
const paid = { title: 'Payment Received', message: 'Your payment was received successfully. A receipt is on its way.' };

/** Parameters to open every message with. */
export const sampleMessages: Record<
  Exclude<MessageCode, 'TOUCH_ID_LOADING' | 'USER_PROFILE_LOADING'>,
  MessageParameters
> = {
  SSOP_002: {},
  SSOP_003: {},
  SSOP_004: {},
  SSO_REF_TOK_EXP: {},
  AUTO_LOGOUT: {},
  FORCE_UPDATE: {},
  SYSTEM_MESSAGES: {
    sysMessage: {
      userTypeCode: 'MVREP',
      title: "What's New",
      message:
        '<p><strong>Visit badges</strong> can now be opened without a signal.</p><p>Read <a href="https://www.sentrova.example/news">what else is new</a>.</p>',
    },
  },
  IN_APP_MESSAGE: { inAppMessage: 'The main entrance is closed today. Please use the entrance on Lake Street.' },
  BADGE_DENIED_MESSGAE: { badgeDeniedMessage: 'Badging access denied: HIPAA Training has expired.' },
  BLOCKED_REP: { blockedMessage: 'Your profile has been blocked. Please contact Customer Care.' },

  COMPLIANCE_STATUS_SUCCESS_MESSAGE: { message: { ...check, content: 'All requirements are met.' } },
  5142: { message: check },
  5096: { message: check },
  5132: { message: check },
  5143: { message: check },
  5186: { message: check },
  3499: { message: check },
  CM_7039: { message: { ...check, documentError: '<ul><li>Influenza Vaccination</li><li>HIPAA Training</li></ul>' } },

  PAYING_REP_ERROR_MESSAGE: { componentMessage: 'Northfield Health' },
  REGISTRATION_COMPLETED_WITHOUT_PAYMENT: registered,
  REGISTRATION_COMPLETED: registered,
  PAYMENT_SUCCESS: {},
  COUPON_CODE_APPLIED: {},
  NEW_PRICING_PAYMENT_SUCCESS: paid,
  MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS: paid,
  RRP_INCREMENTAL_PAYMENT_SUCCESS: paid,
  MANAGE_PACKAGE_PAYMENT_SUCCESS: paid,
  DOCUMENT_COURSE_PAYMENT_SUCCESS: paid,
  COURSE_PAYMENT_SUCCESS: paid,
  CARD_PROFILE_SUCCESS: { title: 'Card Profile Saved!', message: 'Your credit card has been saved successfully.' },
};

/**
 * Its 30 days match the number that the consent sample uses.
 */
export const sampleCourse: TrainingCourse = {
  id: '7',
  featureOid: '71',
  name: 'HIPAA Privacy and Security for Vendors',
  description: '',
  packages: [],
  action: 'LAUNCH_NOW',
  daysRemaining: null,
  expiryDays: 30,
  expiredReason: '',
};
