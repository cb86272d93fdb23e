/*
 * Describes the requests that list and mark in-app messages and those for a device's push token,
 * all to the 'messageCenter' family.
 */
import { group } from './group';

/**
 * The two for messages drop the envelope by an explicit `undefined`; the two for tokens keep
 * 'CorvinResponse'. To give a request another `appendPathVar`, spread its entry into a copy, as
 * the entry is frozen.
 */
export const SUPPLIER_APP_INAPP_MSG = group({
  GET_INAPP_MESSAGES: {
    url: '/messagecenter/messages',
    reqType: 'get',
    serviceType: 'messageCenter',
    apiParentNodeName: undefined,
    appendPathVar: '',
    gaEvent: { category: 'Message_Center', action: 'In_App' },
    mockUrl: 'assets/mock/supplierDash/mail/mailList.json',
  },
  PATCH_INAPP_MESSAGES: {
    url: '/messagecenter/messages',
    reqType: 'patch',
    timeout: 30_000,
    serviceType: 'messageCenter',
    apiParentNodeName: undefined,
    appendPathVar: '',
    gaEvent: { category: 'Message_Center', action: 'Marked_In_App_Status' },
  },
  SAVE_FCM_TOKEN: {
    url: '/messagecenter/push-notification/userDevice',
    reqType: 'post',
    serviceType: 'messageCenter',
    gaEvent: { category: 'Message_Center', action: 'SAVE_FCM_TOKEN' },
  },
  DELETE_FCM_TOKEN: {
    url: '/messagecenter/push-notification/userDevice',
    reqType: 'post',
    serviceType: 'messageCenter',
    gaEvent: { category: 'Message_Center', action: 'SAVE_FCM_TOKEN' },
  },
});
