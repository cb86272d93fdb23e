import { settings } from './settings';

// These are only used to build other values.
const { hosts, supportFormUrl, supportFormToken, mobileHealthLoginUrl, mobileHealthAuthCode, ...more } = settings;
const { backgroundChecksRegistrationUrl, backgroundChecksLoginUrl, ...asTheyAre } = more;
const gateway = `https://${hosts.gateway}`;

const nsorFlowId = '88';
const bgoCompanyId = '153';

/** Base addresses that end in "/" are joined to paths without one; the others to paths that begin with "/". */
const record = {
  ...asTheyAre,

  appDisplayVersion: '11.9.46',
  environmentCode: 'prod',
  /**
   * This build's number for the forced update. If the server demands a greater one, the app only shows that it is no
   * longer supported. Raise it with each release, or the server's next demand locks out the newest app, too.
   * Compared as decimal numbers: 11.4 is greater than 11.35.
   */
  forcedVersion: '11.35',
  isMock: MOCK,
  enableSkipIntroMode: false,
  enableForceUpdateMode: false,
  isFireBaseAnalytics: true,

  baseUri: `https://${hosts.legacy}/corvinServices/`,
  kioskServiceBaseUri: `https://${hosts.kiosk}/kioskServices/`,
  idpServiceBaseUri: `https://${hosts.identity}/identity-service/`,
  complianceBaseUri: `${gateway}/compliance/v1/`,
  messageCenterBaseUri: `${gateway}/messagecenter/v1`,
  learningBaseUri: `${gateway}/learning/v1`,
  documentBaseUri: `${gateway}/document/v1`,
  profileApiBaseUri: `${gateway}/profile/v1`,
  orderApiBaseUri: `${gateway}/order`,
  paymentApiBaseUri: `${gateway}/payment/v1`,
  operationApiBaseUri: `${gateway}/operation/v1`,
  commonApiBaseUri: `${gateway}/common`,
  chatAgentUrl: `${gateway}/agent`,
  identityHost: hosts.identity,

  /** With canned replies, a page for cards stands in for the web application. */
  webAppVdbUrl: MOCK ? '/assets/mock/web/dashboard.html#/' : `https://${hosts.web}/vdb/`,
  webAppRegUIRegistrationUrl: `https://${hosts.web}/registration/`,
  /** The hosts that the sign-up site may have. */
  signUpHosts: Object.freeze<string[]>([hosts.web]),
  /** The sign-in page of the web application. */
  webLoginAddress: `${hosts.web}/login`,
  nvdSupportUrl: `${supportFormUrl}?token=${supportFormToken}&prd=Sentrova%20Credentialing`,
  mobileHealthURL: `${mobileHealthLoginUrl}?authcode=${mobileHealthAuthCode}`,

  nsorFlowId,
  cbcFlowId: '100',
  bgoCompanyId,
  backgroundChecksRegistration: `${backgroundChecksRegistrationUrl}?FlowID=${nsorFlowId}&CompanyID=${bgoCompanyId}&`,
  backgroundChecksRenewal: `${backgroundChecksLoginUrl}?CompanyID=${bgoCompanyId}&`,

  appDataBaseVersion: 6,

  /** Whether Customer Care offers the assistant. */
  enableAskAurevoAI: false,
  /** When live chat is open: weekdays (0 is Sunday), first and closing hour, in New York's time. */
  isOfficeWorkingdays: Object.freeze<number[]>([1, 2, 3, 4, 5]),
  ringCentralChatStartTime: 9,
  ringCentralChatEndTime: 20,
};

/**
 * The build's one configuration record, which never changes while the app runs. It has the wider type because the
 * compiler would otherwise refuse to compare, say, `environmentCode` with that of another build.
 */
export const environment: Readonly<typeof record> = Object.freeze(record);
