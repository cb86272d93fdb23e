import { maxLength, required, SchemaPath, validate } from '@angular/forms/signals';

/** The billing address of a card. */
export interface Address {
  address1: string;
  address2: string;
  city: string;
  /** "US" or "CA". */
  country: string;
  /** The code of a state or province. */
  state: string;
  postalCode: string;
}

export const noAddress: Address = { address1: '', address2: '', city: '', country: 'US', state: '', postalCode: '' };

/** A state of the US, or a province of Canada. */
export interface AddressState {
  code: string;
  description: string;
  /** The code of its country. */
  parentOid?: string;
}

export const lengths = { address1: 30, address2: 30, city: 20 };

/** The rules for an address in a form. */
export function addressRules(path: Readonly<Record<keyof Address, SchemaPath<string>>>): void {
  for (const name of ['address1', 'city', 'country', 'state', 'postalCode'] as const) required(path[name]);
  for (const name of ['address1', 'address2', 'city'] as const) maxLength(path[name], lengths[name]);
  for (const name of ['address1', 'city'] as const) {
    validate(path[name], ({ value }) => (/^\s+$/.test(value()) ? { kind: 'blank' } : undefined));
  }
  validate(path.postalCode, ({ value, valueOf }) =>
    isPostalCode(value(), valueOf(path.country)) ? undefined : { kind: 'postalCode' },
  );
}

export function isPostalCode(code: string, country: string): boolean {
  return (country === 'CA' ? /^[ABCEGHJ-NPRSTVXY]\d[A-Z]\s\d[A-Z]\d$/ : /^\d{5}(-\d{4})?$/).test(code);
}
