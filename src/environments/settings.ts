/**
 * The settings of one operator of the service: hosts, pages, contacts, client ids and secrets.
 * These are example values. A release uses `settings.private.ts` in this folder instead. Write real values only there:
 * unit tests expect the examples.
 */
export const settings = {
  hosts: {
    /** The app's original services. */
    legacy: 'services.sentrova.example',
    kiosk: 'kiosk.sentrova.example',
    /** The gateway to all newer back ends. */
    gateway: 'api.sentrova.example',
    identity: 'identity.sentrova.example',
    /** The supplier's web application: dashboard, sign-up, hosted payment. */
    web: 'app.sentrova.example',
  },
  firebaseRealtimeDatabaseURL: 'https://realtime.sentrova.example',

  mobileSSOClientId: '0123456789ABCDEF0123456789ABCDEF01234567',
  mobileSSOClientSecret: '89ABCDEF0123456789ABCDEF0123456789ABCDEF',
  chatAgentAuthKey: 'examplekeyexamplekeyexamplekey00',
  supportFormToken: 'exampletokenexampletoken00000',
  mobileHealthAuthCode: 'example',

  vendordashboardGoogleAnalyticsTrackerId: 'UA-00000000-1',
  reguiGoogleAnalyticsTrackerId: 'UA-00000000-2',
  vdbGA4TrackerId: 'G-EXAMPLE001',
  reguiGA4TrackerId: 'G-EXAMPLE002',
  ga4MeasurementProtocolURI: 'https://analytics.sentrova.example/g/collect?v=2&',

  contactUsPhoneNumber: '800-555-0100',
  supportEmail: 'support@sentrova.example',
  mobileSupportEmail: 'mobile-support@sentrova.example',
  /** Contacts for questions about a background check, unless the server names others. */
  bgoSupportPhoneNumber: '800-555-0140',
  bgoSupportEmail: 'support@background.example',

  mobileSupportWebUrl: 'https://www.sentrova.example/support',
  privacyPolicyUrl: 'https://www.sentrova.example/privacy',
  termsOfUse: 'https://www.sentrova.example/terms-of-use',
  termsOfService: 'https://www.sentrova.example/terms-of-service',
  servicePackageTermsUrl: 'https://www.sentrova.example/package-terms',
  myCredentialingTermsUrl: 'https://www.sentrova.example/credentialing-terms',
  bgoAdditionalTermsUrl: 'https://background.example/terms',
  learnMoreUrl: 'https://www.sentrova.example/learn-more',
  iosAppStoreLink: 'https://ios-store.example/sentrova',
  androidAppStoreLink: 'https://android-store.example/sentrova',
  supportFormUrl: 'https://www.sentrova.example/support-case',
  ringCentralChatUrl: 'https://chat.example/sentrova',
  mobileHealthLoginUrl: 'https://occupational-health.example/login',
  mobileHealthQuickGuideUrl: 'https://occupational-health.example/quick-guide',
  mobileHealthFaqUrl: 'https://occupational-health.example/faq',
  bgoPortalUrl: 'https://portal.background.example/home',
  askAurevoAIAssistantInSentrovaUrl: 'https://www.sentrova.example/assistant',
  promptingUrl: 'https://www.sentrova.example/assistant/prompting',
  examplePromptsUrl: 'https://www.sentrova.example/assistant/examples',

  // Part of the configuration record, although the app doesn't use them.
  diamondPreferredSupportNumber: '800-555-0101',
  cmsSupportEmail: 'credentialing@sentrova.example',
  backgroundChecksURL: 'https://background.example',
  backgroundChecksRegistrationUrl: 'https://portal.background.example/register',
  backgroundChecksLoginUrl: 'https://portal.background.example/login',
};
