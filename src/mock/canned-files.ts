import { HttpServiceConfig } from '../app/core/catalogue/http-service-config';
import { ServiceCatalogue } from '../app/core/catalogue/service-catalogue';
import { familyOf } from '../app/core/http/families';

const folder = 'assets/mock/';

/** How callers complete a path that its entry leaves open, where others begin the same way. */
const endings: Record<string, string> = {
  GET_CARD_DETAILS: '/{userOid}/cards',
  UPDATE_CARD_PROFILE: '/{userOid}/cards',
  REMOVE_CARD_PROFILE: '/{userOid}/cards',
  GET_REGISTERED_ACCOUNTS: '/{userOid}/accounts',
  GET_PROVIDER_LOCATIONS: '/{providerOid}/locations',
  DOWNLOAD_TRANSACTION_RECEIPT: '?{payment}&methodType=Download',
};

/** Requests outside the catalogue, where others begin the same way. */
const more = {
  ORDERS: {
    VALIDATE_ORDER: { url: '/v1/orders/{id}/validate', reqType: 'post', serviceType: 'order', loadingMessage: '' },
    CHECKOUT_ORDER: { url: '/v1/orders/{id}/checkout', reqType: 'post', serviceType: 'order', loadingMessage: '' },
    GET_RECENT_TRANSACTION: {
      url: '/payment/transactions/recent/{userOid}',
      reqType: 'get',
      serviceType: 'payment',
      loadingMessage: '',
    },
  },
};

interface Route {
  method: string;
  address: RegExp;
  file: string;
}

/** The longest address first: it says most. */
const routes: Route[] = entriesOf({ ...ServiceCatalogue, ...more })
  .map(({ group, key, entry }) => ({
    entry,
    address: familyOf(entry).base + entry.url + (endings[key] ?? ''),
    file: entry.mockUrl ?? `${folder}${group}/${key}.${entry.returnType === 'blob' ? 'pdf' : 'json'}`,
  }))
  .sort((a, b) => b.address.length - a.address.length)
  .map(({ entry, address, file }) => ({ method: entry.reqType, address: pattern(address), file }));

/** What in a request gets an answer of its own, such as who asks, a filter, a place or a later page. */
const specials = [
  /\b(casey|riley|sam|robin)\b/,
  /=(inactive|incomplete|fail) /,
  /"customerOid":"(CUS\d+)"/,
  /"customerLocationOid":"(LOC\d+)"/,
  /"departmentOid":"(DEP\d+)"/,
  /\/callback\/(EVT\d+)/,
  /"(checkDeclaration)":true/,
  /"exportType":"(PDF)"/,
  /\/messages\?page=([1-9])/,
  /\/messages\/([a-z]+)-\d/,
  /\/REP(?!1001)\d+\/requirements\/(badge)/,
  /"action":"(BPPSS|BREJT|BPPWW)"/,
  /\b(BuyerSubscription)\b/,
  /"startIndex":(10)\b/,
  /"parentOid":"(APT\d+)"/,
  /"vendorRepOid":"(VR\d+)"/,
  /apptStatus\W+(EDIT)/,
  /"(userInformation)":/,
  /[?&]userId=(tomas)\b/,
  /[?&](userId)=/,
  /\/reps\?.*&page=([1-9])/,
  /[?&]page=([2-9])&size=20&docTypes=/,
  /[?&](includeBackgroundCheck)=true/,
  /\/policies\?.*customerOid=(CUS\d+)/,
  /[?&]page=([1-9])&size=(?:10&ownedReceipt|25)/,
  /&docTypes=(?:common,)?(account|optional)/,
  /\/definition\/(DEF\d+)/,
  /"(applyCoupon)":true/,
  /"featureOid":"(FEA\d+)"/,
  /"type":"(addon)"/,
  /"tierPlanId":"(TIER\d+)"/,
  /[?&](repOid)=\w/,
  /"(traditionalConversion)":true/,
  /[?&]tierCode=(CCL)/,
];

/**
 * The files that may hold the answer to a request, in the order to look: those for what is special about it, such as
 * "userProfile.sam.json", come first. `said` is its access token, which names the user, and its body.
 */
export function cannedFiles(method: string, url: string, said: string): string[] {
  const verb = method.toLowerCase();
  const route = routes.find((route) => route.method === verb && route.address.test(decodeURI(url)));
  const file = route?.file ?? `${folder}${verb}${new URL(url).pathname}.json`;
  const request = `${decodeURIComponent(url)} ${said}`;
  const found = specials.flatMap((special) => special.exec(request)?.[1] ?? []);
  return [...found.map((name) => file.replace(/\.\w+$/, `.${name}$&`)), file];
}

/** What is answered for a request without a file. */
export const emptyAnswer = JSON.stringify({ CorvinResponse: { Status: 'Ok' } });

function pattern(address: string): RegExp {
  const literal = address.replace(/[.?]/g, '\\$&').replace(/\{\w+\}/g, '[^/?]+');
  return new RegExp(`^${literal}(?![\\w-])`);
}

function entriesOf(groups: object, group = ''): { group: string; key: string; entry: HttpServiceConfig }[] {
  return Object.entries(groups).flatMap(([key, member]: [string, HttpServiceConfig | object]) =>
    'url' in member ? [{ group, key, entry: member }] : entriesOf(member, key),
  );
}
