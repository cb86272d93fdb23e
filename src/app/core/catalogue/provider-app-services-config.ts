/*
 * Describes requests about kiosk configuration, reps, checkpoints, declarations and a buyer's
 * alerts. They go to three families: the badging ones to 'compliance', the rep search to
 * 'profile', and the three for alerts to the legacy back end. The family decides what `group`
 * adds: with one of the first two, a request travels 'plain' unless it names another wrapper;
 * without a `serviceType`, it keeps the legacy envelope.
 */
import { group } from './group';

/**
 * Four of the 'compliance' GETs set 'url_params', which overrides 'plain' so that their request is
 * added to the path; GET_DECLARATION_ACTIVE_STATUS doesn't. GET_BUYER_SUBSCRIPTION and
 * SAVE_BUYER_SUBSCRIPTIONS both name 'BuyerSubscriptionList', but only the save looks for it in
 * 'CorvinResponse'. The explicit `undefined` of the GET matters: without that line, the default
 * envelope would come back.
 */
export const PROVIDER_APP_SERVICES_CONFIG = group({
  GET_KIOSK_CONFIGURATION_QR_CODE: {
    url: 'badging/configuration/reconfigure',
    reqType: 'get',
    serviceType: 'compliance',
    reqWrapper: 'url_params',
    gaEvent: { category: 'Configuration', action: 'QR_Code' },
  },
  GET_KIOSK_SUBSCRIPTION: {
    url: 'badging/configuration/kiosk-mode',
    reqType: 'get',
    serviceType: 'compliance',
    reqWrapper: 'url_params',
    gaEvent: { category: 'Configuration', action: 'QR_Code' },
  },
  GET_KIOSK_CONFIGURATION_LIST: {
    url: 'badging/configuration/list',
    reqType: 'get',
    serviceType: 'compliance',
    reqWrapper: 'url_params',
    gaEvent: { category: 'Configuration', action: 'KIOSK_LIST' },
  },
  GET_REP_DETAILS_BY_OTP: {
    url: 'badging/details',
    reqType: 'get',
    serviceType: 'compliance',
    reqWrapper: 'url_params',
    gaEvent: { category: 'Scan_Rep', action: 'Rep_Info' },
  },
  SAVE_CHECKPOINT_STATUS: {
    url: 'badging/checkpoint/status',
    reqType: 'post',
    serviceType: 'compliance',
    gaEvent: { category: 'Rep_Info', action: 'CheckpointStatus' },
  },
  GET_ALL_REPS_BY_PROVIDER_OID: {
    url: '/idns/reps',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'Rep_Search', action: 'Rep_Search_List' },
  },
  GET_DECLARATION_ACTIVE_STATUS: {
    url: 'badging/declaration/questions/active',
    reqType: 'get',
    serviceType: 'compliance',
    isloading: false,
    gaEvent: { category: 'Declaration_Status', action: 'active' },
  },
  GET_BUYER_SUBSCRIPTION: {
    url: 'services/rest/secure/mobile/getBuyerSubscription',
    reqType: 'get',
    loadingMessage: 'Loading Events',
    apiParentNodeName: undefined,
    responseProperty: 'BuyerSubscriptionList',
    gaEvent: { category: 'Alerts', action: 'BuyerSubscription_List' },
    mockUrl: 'assets/mock/providerDash/getBuyerSubscriptionMessage.json',
  },
  ENABLE_ALERTS: {
    url: 'services/rest/secure/mobile/enableAlertForBuyer',
    reqType: 'post',
    gaEvent: { category: 'Alerts', action: 'Enable_Alerts' },
    mockUrl: 'assets/mock/providerDash/notification_enable_alerts.json',
  },
  SAVE_BUYER_SUBSCRIPTIONS: {
    url: 'services/rest/secure/mobile/saveBuyerSubscription',
    reqType: 'post',
    loadingMessage: 'Saving...',
    responseProperty: 'BuyerSubscriptionList',
    gaEvent: { category: 'Alerts', action: 'BuyerSubscription' },
    mockUrl: 'assets/mock/providerDash/getBuyerSubscriptionMessage.json',
  },
});
