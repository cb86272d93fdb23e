import { isoDay, usDate, writtenDay } from '../../../core/time/date-formats';
import { DocumentMetaDataSummary } from '../../document-details';
import { DocumentEntries } from '../document-actor';
import { bareAmount, convertDollarToNumber, convertNumberToDollar } from './amounts';
import { MetadataField, metadataFields, TextFieldName } from './metadata-fields';

/** What stands in the form; dates like "3/5/2024", or "03/05/2024" once they are picked. */
export type MetadataValues = Record<TextFieldName, string> & { ack: boolean };

/** What the form begins with: the stored values of the fields that it shows. */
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

/** 3/5/2024 from "2024-03-05". */
const formatDocumentDate = (isoDay: string) => usDate(isoDay).replace(/\b0/g, '');

/** 2024-03-05 from a date in the form; empty without one. */
export function dayOf(date: string): string {
  const [month = '', day = '', year] = date.split('/');
  return year ? `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}` : '';
}

const ordinary = /^[\w\s\-*&()!@#$%^|\\/:;?+=.,`~'"]*$/;
const special = 'documents.errorMessage.specialCharactersAreNotAllowed';
const noNumber = 'documents.errorMessage.invalidNumberFormat';

/** The key of what is wrong with a value. */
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

/** One that the server has room for. */
function isAmount(text: string): boolean {
  const amount = bareAmount(text);
  const point = amount.indexOf('.');
  return /^-?\d+(\.\d+)?$/.test(amount) && (amount.length <= 15 || (point >= 13 && point <= 15));
}

/** Whether a value differs from the stored one. A date that was picked again may do so, if only by its zeros. */
export function isChanged({ kind }: MetadataField, stored: string, value: string): boolean {
  if (kind === 'amount' && stored) return convertNumberToDollar(value) !== convertNumberToDollar(stored);
  return kind === 'days' ? Number(value) !== Number(stored) : value !== stored;
}

/** The form as it is saved. */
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
