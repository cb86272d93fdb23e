/*
 * Describes one request to the 'common' family; its explicit `undefined` removes the default
 * envelope 'CorvinResponse'.
 */
import { group } from './group';

export const COMMON_CONFIG = group({
  GET_ATTRIBUTES: {
    url: '/v1/attributes',
    reqType: 'get',
    serviceType: 'common',
    apiParentNodeName: undefined,
    gaEvent: { category: 'Common', action: 'GetAttributes' },
  },
});
