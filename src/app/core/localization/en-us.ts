import { accounts } from './en-us/accounts';
import { addons } from './en-us/addons';
import { appointments } from './en-us/appointments';
import { billing } from './en-us/billing';
import { common } from './en-us/common';
import { documents } from './en-us/documents';
import { pricing } from './en-us/pricing';
import { provider } from './en-us/provider';
import { registration } from './en-us/registration';
import { settings } from './en-us/settings';
import { signIn } from './en-us/sign-in';
import { support } from './en-us/support';
import { visits } from './en-us/visits';

const areas: Record<string, string>[] = [
  ...[common, signIn, settings, accounts, documents, visits, provider],
  ...[appointments, pricing, registration, billing, addons, support],
];

/** Every text of the screens in English, as pairs of key and text. */
export const enUS = areas.flatMap((area) => Object.entries(area));
