/*
 * Checks which files are looked up for a request, and in which order. The first table covers
 * choosing the one plain file by method and address; the second covers the more special files that
 * are tried before it.
 */
import { cannedFiles } from './canned-files';

/**
 * Both addresses use the example hosts of the settings, from which the environment builds its base
 * addresses.
 */
const api = 'https://api.sentrova.example';
const legacy = 'https://services.sentrova.example/corvinServices/services/rest/secure';

describe('the canned files', () => {
  // Many of these addresses begin alike, so they depend on longer routes being tried first. The
  // PUT request matches no route, and its file is named after its method and path instead.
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
    ['POST', `${api}/order/v1/orders`, 'SUPPLIER_APP_SERVICES_CONFIG/PRICING_PLACE_ORDER'],
    ['POST', `${api}/order/v1/orders/ORD1/checkout`, 'ORDERS/CHECKOUT_ORDER'],
    ['GET', `${api}/payment/v1/payment/transactions/recent/REP1`, 'ORDERS/GET_RECENT_TRANSACTION'],
  ])('answer %s %s', (method, url, file) => {
    // Comparing the whole list also shows that neither this token nor the addresses add a special
    // file; page=0, for one, isn't a later page.
    expect(cannedFiles(method, url, 'Bearer canned-jordan')).toEqual([`assets/mock/${file}.json`]);
  });

  const token = 'https://identity.sentrova.example/identity-service/token';
  const accounts = `${api}/profile/v1/users/REP1/accounts`;
  const facility = `${legacy}/mobile/getCustomerLocationByOid?corvinRequest=`;
  const badge = `${api}/compliance/v1/badging/digital-print`;
  const documents = `${api}/document/v1/users/REP1`;
  // The value false matters: with true, the request would get one more special file.
  const requirements = `${documents}/requirements?includeBackgroundCheck=false`;
  // The last column lists the names in the order of the patterns, not of the request. In the
  // account case page=1 adds none, as pages of requirements count only from 2.
  it.each([
    ['a person', 'POST', token, 'username=sam.whitaker%40northfield.example', ['sam']],
    ['a filter', 'GET', `${accounts}?type=inactive`, '', ['inactive']],
    ['a facility', 'GET', facility + encodeURIComponent('{"customerLocationOid":"LOC5001"}'), '', ['LOC5001']],
    ['a badge', 'POST', badge, '{"exportType":"PDF"}', ['PDF']],
    ['a later page of messages', 'GET', `${api}/messagecenter/v1/messagecenter/messages?page=1&size=10`, '', ['1']],
    ['a message', 'GET', `${api}/messagecenter/v1/messagecenter/messages/week-3`, '', ['week']],
    ['a second page', 'GET', `${requirements}&page=2&size=20&docTypes=common`, '', ['2']],
    ['an account', 'GET', `${requirements}&page=1&size=20&docTypes=common,account&customerOids=C`, '', ['account']],
    ['a document', 'GET', `${documents}/documents/definition/DEF9301?docOid=`, '', ['DEF9301']],
    ['its declarations', 'POST', badge, '{"checkDeclaration":true,"exportType":"PDF"}', ['checkDeclaration', 'PDF']],
  ])('may hold an answer for %s', (_, method, url, said, specials) => {
    const files = cannedFiles(method, url, said);
    const plain = files.at(-1)!;
    // Derives the expected names from the plain file, so "x.json" with 'checkDeclaration' and
    // 'PDF' gives "x.checkDeclaration.json", "x.PDF.json" and "x.json".
    expect(files).toEqual([...specials.map((special) => plain.replace('.json', `.${special}.json`)), plain]);
  });
});
