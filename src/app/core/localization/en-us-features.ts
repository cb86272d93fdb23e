/*
 * Joins the texts of eleven feature areas into one flat record, in which a text is found by its
 * full key. The areas are plain objects that are split into pairs, put in one list and built into
 * a record again. This happens once, when the module is loaded. An area's name isn't part of the
 * result, so the keys themselves must be unique across the areas.
 */
import { accounts } from './en-us/accounts';
import { addons } from './en-us/addons';
import { appointments } from './en-us/appointments';
import { billing } from './en-us/billing';
import { documents } from './en-us/documents';
import { pricing } from './en-us/pricing';
import { provider } from './en-us/provider';
import { registration } from './en-us/registration';
import { settings } from './en-us/settings';
import { support } from './en-us/support';
import { visits } from './en-us/visits';

/**
 * A new area needs an import and a place in this list, or its texts stay out of the record. The
 * order matters if two areas share a key: the later one wins without an error. The annotation
 * makes the compiler reject an area with a value that isn't a string.
 */
const areas: Record<string, string>[] = [
  ...[settings, accounts, documents, visits, provider],
  ...[appointments, pricing, registration, billing, addons, support],
];

/** The English texts of all screens but the first, by key. */
export const featureTexts = Object.fromEntries(areas.flatMap((area) => Object.entries(area)));
