const MAX_NAME = 40;
const MAX_VALUE = 100;

/** Members with credentials, door codes or card data. They are dropped wherever they are in a record. */
const SECRET_MEMBERS = new Set([
  ...['password', 'userCredential', 'access_token', 'refresh_token', 'client_secret', 'key'],
  ...['pin', 'generatedPin', 'OTP', 'otp', 'digitalOTP', 'qrCode', 'QR_CODE'],
  ...['cardNumber', 'nameOnCard', 'expirationMonthCode', 'expirationYear', 'customerRefNum'],
  ...['cardProfileOid', 'cardId', 'mongoKeyValue', 'uIDParams'],
]);

export type EventParameters = Record<string, string | number | boolean>;

export function eventName(name: string): string {
  const short =
    name.length > MAX_NAME ? name.replace('Pricing_Flow_', 'PF_').replace('Unpaid_User_', 'Up_User_') : name;
  return short.slice(0, MAX_NAME).replace(/[^A-Za-z0-9]/g, '_');
}

/** Returns flat, short parameters without empty values, secret members, or texts that contain one of `secrets`. */
export function eventParameters(record: object, secrets: readonly string[]): EventParameters {
  const parameters: EventParameters = {};
  for (const [name, value] of publicMembers(record, secrets)) {
    const flat = truncateParamValue(typeof value === 'object' ? label(value, secrets) : value);
    if (flat === '' || flat === 'null' || flat === 'undefined' || flat === undefined) continue;
    parameters[name.replace(/^_/, '').replace(/[^A-Za-z0-9]/g, '_')] = flat as string | number | boolean;
  }
  return parameters;
}

export function truncateParamValue<T>(value: T): T | string {
  return typeof value === 'string' ? value.slice(0, MAX_VALUE) : value;
}

/** A record or list as one text: {"a": 1, "b": {"c": "x"}} gives a:1#b:c:x#. */
export function label(value: object | null, secrets: readonly string[]): string {
  return publicMembers(value ?? {}, secrets)
    .map(([name, member]) => `${name}:${typeof member === 'object' ? label(member, secrets) : `${member as string}#`}`)
    .join('');
}

function publicMembers(record: object, secrets: readonly string[]): [string, unknown][] {
  return Object.entries(record).filter(
    ([name, value]) =>
      !SECRET_MEMBERS.has(name) && !(typeof value === 'string' && secrets.some((secret) => value.includes(secret))),
  );
}
