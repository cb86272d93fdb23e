import { isoDay, usDate, writtenDay } from '../../../core/time/date-formats';
import { DocumentMetaDataSummary } from '../../document-details';
import { DocumentEntries } from '../document-actor';
import { bareAmount, convertDollarToNumber, convertNumberToDollar } from './amounts';
import { MetadataField, metadataFields, TextFieldName } from './metadata-fields';

/** The values of the form. Stored dates look like "3/5/2024", picked ones like "03/05/2024". */
export type MetadataValues = Record<TextFieldName, string> & { ack: boolean };

/** The stored values of the visible fields. */
export function storedValues(details: DocumentMetaDataSummary): MetadataValues {
  const values = metadataFields.map((field) => {
    const stored = details[`${field.name}Visible`] === true ? details[field.stored] : undefined;
    return [field.name, shown(field, stored as string | number | null | undefined)];
  });
  return { ...Object.fromEntries(values), ack: details.ackVisible === true && !!details.docAckSig } as MetadataValues;
}

function shown({ kind }: MetadataField, stored: string | number | null | undefined): string {
  if (kind === 'date') return formatDocumentDate(writtenDay(stored));
  const text = String(stored ?? '');
  return kind === 'amount' ? convertNumberToDollar(text) : text;
}

/** Turns "2024-03-05" into "3/5/2024". */
const formatDocumentDate = (isoDay: string) => usDate(isoDay).replace(/\b0/g, '');

/** Turns a date of the form into one like "2024-03-05". Returns an empty text if there is none. */
export function dayOf(date: string): string {
  const [month = '', day = '', year] = date.split('/');
  return year ? `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}` : '';
}

const ordinary = /^[\w\s\-*&()!@#$%^|\\/:;?+=.,`~'"]*$/;
const special = 'documents.errorMessage.specialCharactersAreNotAllowed';
const noNumber = 'documents.errorMessage.invalidNumberFormat';

/** Returns the key of the error message, or undefined if the value is valid. */
export function objection(
  { kind, name, missing }: MetadataField,
  value: string,
  isRequired: boolean,
): string | undefined {
  if (!value) return isRequired ? missing : undefined;
  if (name === 'expirationDate' && dayOf(value) < isoDay(new Date())) {
    return 'documents.errorMessage.expirationDateCannotBeBeforeToday';
  }
  if (kind !== 'amount' && kind !== 'days') return undefined;
  const text = value.trim();
  if (!ordinary.test(text)) return special;
  const isNumber = kind === 'days' ? !isNaN(Number(text)) : !text || isAmount(text);
  return isNumber ? undefined : noNumber;
}

/** Whether a text is an amount that the server has room for. */
function isAmount(text: string): boolean {
  const amount = bareAmount(text);
  const point = amount.indexOf('.');
  return /^-?\d+(\.\d+)?$/.test(amount) && (amount.length <= 15 || (point >= 13 && point <= 15));
}

/** Whether a value differs from the stored one. The same date, picked again, may differ by its leading zeros. */
export function isChanged({ kind }: MetadataField, stored: string, value: string): boolean {
  if (kind === 'amount' && stored) return convertNumberToDollar(value) !== convertNumberToDollar(stored);
  return kind === 'days' ? Number(value) !== Number(stored) : value !== stored;
}

/** The values of the form as they are sent to the server. */
export function entriesOf(values: MetadataValues, savesZero: boolean): DocumentEntries {
  const entries: DocumentEntries = values.ack ? { acknowledgement: true } : {};
  for (const { name, kind } of metadataFields) {
    const value = values[name];
    if (!value || kind === 'days') continue;
    if (kind === 'date') entries[name] = usDate(dayOf(value));
    else if (kind === 'text') entries[savedAs[name] ?? name] = value;
    else {
      const amount = convertDollarToNumber(value) ?? (savesZero ? value : undefined);
      if (amount !== undefined) entries[name] = amount;
    }
  }
  return entries;
}

const savedAs: Partial<Record<TextFieldName, string>> = {
  certAuthority: 'certificationAuthority',
  notorizedSealNum: 'notorizedSealOrNumber',
};
