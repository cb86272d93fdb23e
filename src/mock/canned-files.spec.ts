import { cannedFiles } from './canned-files';

const api = 'https://api.sentrova.example';
const legacy = 'https://services.sentrova.example/corvinServices/services/rest/secure';

describe('the canned files', () => {
  it.each([
    ['GET', `${legacy}/mobile/getUserProfile?corvinRequest=x`, 'common/auth/userProfile'],
    [
      'GET',
      `${api}/profile/v1/users/REP1/accounts?page=0`,
      'SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG/GET_REGISTERED_ACCOUNTS',
    ],
    ['GET', `${api}/profile/v1/users/REP1/cards?vendorOid=V`, 'SUPPLIER_APP_CARD_MGNT_CONFIG/GET_CARD_DETAILS'],
    ['DELETE', `${api}/profile/v1/users/REP1/cards/7`, 'SUPPLIER_APP_CARD_MGNT_CONFIG/REMOVE_CARD_PROFILE'],
    ['DELETE', `${api}/profile/v1/users/REP1?reason=x`, 'SUPPLIER_APP_SERVICES_CONFIG/DELETE_REP_DETAILS'],
    ['GET', `${api}/operation/v1/lookups/category?categories=STATE,COUNTRY`, 'LOOKUP/GET_COUNTRY_STATES_LOOKUP'],
    [
      'GET',
      `${api}/profile/v1/subscriptions/addon?userOid=REP1&name=Vu%20Dirodevarezir%20Ududodi`,
      'SUPPLIER_APP_SERVICES_CONFIG/GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION',
    ],
    ['PUT', `${api}/payment/v1/orders/price`, 'put/payment/v1/orders/price'],
  ])('answer %s %s', (method, url, file) => {
    expect(cannedFiles(method, url, 'Bearer canned-jordan')).toEqual([`assets/mock/${file}.json`]);
  });

  const facilities = `${legacy}/mobile/getCustomerLocationByOid?corvinRequest=`;
  it.each([
    [
      'one person',
      'https://identity.sentrova.example/identity-service/token',
      'username=sam.whitaker%40northfield.example',
      'common/auth/ssoAccessTokenOn.sam',
    ],
    ['a filter', `${api}/profile/v1/users/REP1/accounts?type=inactive`, '', 'GET_REGISTERED_ACCOUNTS.inactive'],
    ['a facility', facilities + encodeURIComponent('{"customerLocationOid":"LOC5001"}'), '', 'ById.LOC5001'],
    [
      'declarations',
      `${api}/compliance/v1/badging/digital-print`,
      '{"checkDeclaration":true}',
      'BADGE.checkDeclaration',
    ],
    ['a badge', `${api}/compliance/v1/badging/digital-print`, '{"exportType":"PDF"}', 'BADGE.PDF'],
  ])('may hold an answer for %s', (_, url, said, file) => {
    const method = /token|print/.test(url) ? 'POST' : 'GET';
    const [special, plain] = cannedFiles(method, url, said);
    expect(special).toContain(`${file}.json`);
    expect(plain).toContain(file.replace(/\.\w+$/, '.json'));
  });
});
