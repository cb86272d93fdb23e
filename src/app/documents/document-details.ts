import { StoredDocument } from './requirement';

const field = <Name extends string>(
  fieldName: Name,
  fieldLabel: string,
  dataType: 'date' | 'text' | 'checkbox',
  fieldValueKey: string,
  validator?: string,
) => ({ fieldName, fieldLabel, dataType, fieldValueKey, validator });

/** What a document's definition may ask for beside the file, in the order of the forms. */
export const documentDetailsFields = [
  field('docDate', 'Document Date', 'date', 'docDateString'),
  field('effectiveDate', 'Effective Date', 'date', 'docEffectiveDateString'),
  field('expirationDate', 'Expiration Date', 'date', 'docExpirationDateString'),
  field('sigDate', 'Signature Date', 'date', 'docSigDateString'),
  field('notorizedDate', 'Notarized Date', 'date', 'docNotorizedDateString'),
  field('outClauseDate', 'Out of Clause Date', 'date', 'docOutClauseDateString'),
  field('minimumValue', 'Minimum Value', 'text', 'docMinimumValue', 'numberFormatValidator'),
  field('maximumValue', 'Maximum Value', 'text', 'docMaximumValue'),
  field('certAuthority', 'Certification Authority', 'text', 'docCertificationAuthority'),
  field('sigName', 'Signature Name', 'text', 'docSigName'),
  field('sigTitle', 'Signature Title', 'text', 'docSigTitle'),
  field('notorizedName', 'Notarized Name', 'text', 'docNotorizedName'),
  field('notorizedSealNum', 'Notary Seal or #', 'text', 'docNotorizedSealOrNumber'),
  field('noticeForTermDate', 'Notice for Term Days', 'text', 'noticeForTermDays'),
  field('ack', 'Acknowledgement', 'checkbox', 'acknowledgement'),
];

export type FieldName = (typeof documentDetailsFields)[number]['fieldName'];

/** A day as servers write it; `writtenDay` reads it. */
type ServerDay = string | number | null;

/** A requirement's definition, and the document stored for it. */
export interface DocumentMetaDataSummary extends Partial<Record<`${FieldName}${'Visible' | 'Required'}`, boolean>> {
  /** The stored document; empty without one. */
  docOid?: string;
  docName?: string;
  /** Its file; the files of a dose series stand in the order of the doses, between commas. */
  docMongoKey?: string | null;
  docUpdatedDate?: ServerDay;
  docExpirationDate?: ServerDay;
  /** What whoever has looked at it says. */
  docNote?: string;
  /** The code of the series that it belongs to. */
  docSeriesType?: string;
  /** "CVD19" needs no explanation. */
  docSeriesSubcategory?: string;
  disclaimer?: string | null;
  renewalDocSummary?: StoredDocument | '' | null;
  // What its form holds.
  docDate?: ServerDay;
  docEffectiveDate?: ServerDay;
  docSigDate?: ServerDay;
  docNotorizedDate?: ServerDay;
  docOutClauseDate?: ServerDay;
  docMinimumValue?: string | number | null;
  docMaximumValue?: string | number | null;
  docCertificationAuthority?: string | null;
  docSigName?: string | null;
  docSigTitle?: string | null;
  docNotorizedName?: string | null;
  docNotorizedSealOrNumber?: string | null;
  noticeForTermDays?: string | number | null;
  /** Whoever has acknowledged it; empty until somebody does. */
  docAckSig?: string | null;

  defOid?: string;
  defName?: string;
  templateOid?: string;
  templateName?: string;
  /** "CBC" is the criminal background check. */
  templateType?: string;
  /** The template is given to representatives by itself. */
  autoAssignable?: boolean;
  oneCredentialCustomer?: boolean;
  customerName?: string;
  /** "ACK" is a policy. */
  docTypeCode?: string;
  /** There is a policy to read. */
  defHasTemplate?: boolean;
  /** "VERA" is a document that was verified as an alternate. */
  docVerificationCode?: string;
  inGracePeriod?: boolean;
  /** False when somebody else reports what is to be proven. */
  docUploadRequired?: boolean;
  /** HTML. */
  docWhy?: string | null;
  docHow?: string | null;
  defWhy?: string | null;
  defHow?: string | null;

  featureAction?: string;
  featureOid?: string;
  courseName?: string;
  daysRemaining?: number;
  expiryDays?: number;
  /** A `BackgroundCheckStatus`. */
  bgStatus?: string;
  bgValidityText?: string;
  bgValidityDate?: string;
}

/** A vaccination that is proven dose by dose. */
export interface DocumentSeriesType {
  code: string;
  description: string;
  /** How many doses it has. */
  subdescription: string;
}

/** A requirement with all that the server tells of it. */
export interface DocumentDetails {
  DocumentMetaDataSummary: DocumentMetaDataSummary;
  /** The series to choose from; empty for a document of one file. */
  DocumentSeriesType: readonly DocumentSeriesType[];
}

/** What has come of a requirement, as a whole record: the server may leave out a list, or send null in its place. */
export function completeDetails(answer: Partial<DocumentDetails> | null): DocumentDetails | undefined {
  if (!answer?.DocumentMetaDataSummary) return undefined;
  const { DocumentMetaDataSummary, DocumentSeriesType } = answer;
  return { ...answer, DocumentMetaDataSummary, DocumentSeriesType: DocumentSeriesType ?? [] };
}

/** The dose that a new file is for. */
export interface SerialUploadDocumentDetails {
  /** Its index. */
  attachmentCount: number;
  docSeriesType: string;
  subdescription: string;
  /** The files stored already, as they came. */
  documentMongoKey: string;
}

export const isSeries = ({ DocumentSeriesType: types }: DocumentDetails): boolean => types.length > 0;

/** The files of a series by dose; empty where a dose has none. */
export const doseKeys = ({ docMongoKey }: DocumentMetaDataSummary): string[] => docMongoKey?.split(',') ?? [];

/** The series that the stored document belongs to. */
export const storedSeries = ({ DocumentMetaDataSummary: details, DocumentSeriesType: types }: DocumentDetails) =>
  types.find(({ code }) => code === details.docSeriesType);

/** The doses of a series: the file of each, empty without one, and whether its turn has come. */
export function dosesOf(
  details: DocumentMetaDataSummary,
  series: DocumentSeriesType,
): { key: string; isDue: boolean }[] {
  const keys = series.code === details.docSeriesType ? doseKeys(details) : [];
  const length = /^\d+$/.test(series.subdescription) ? Number(series.subdescription) : 0;
  return Array.from({ length }, (_, dose) => ({ key: keys[dose] ?? '', isDue: dose <= keys.length }));
}

/** What a new file is for: the dose asked for, else the one after those stored. Nothing outside a series. */
export function serialUpload(
  details: DocumentMetaDataSummary,
  chosen: DocumentSeriesType | undefined,
  dose?: number,
): SerialUploadDocumentDetails | Record<string, never> {
  if (!chosen) return {};
  const isStored = chosen.code === details.docSeriesType;
  return {
    attachmentCount: dose ?? (isStored ? doseKeys(details).length : 0),
    docSeriesType: chosen.code,
    subdescription: chosen.subdescription,
    documentMongoKey: (isStored && details.docMongoKey) || '',
  };
}

/** A template that several accounts share has a name of its own. */
export function documentTitle(details: DocumentMetaDataSummary): string {
  const { autoAssignable, oneCredentialCustomer, templateName, defName } = details;
  return (autoAssignable === true && oneCredentialCustomer === false ? templateName : defName) ?? '';
}

/** Why the document is wanted and how to get it, as HTML. */
export function whyAndHow(details: DocumentMetaDataSummary): { why: string; how: string } {
  const { autoAssignable, oneCredentialCustomer, docWhy, docHow, defWhy, defHow } = details;
  const [why, how] = autoAssignable && oneCredentialCustomer ? [defWhy, defHow] : [docWhy, docHow];
  return { why: withLineBreaks(why), how: withLineBreaks(how) };
}

/** A text with lines of its own, as HTML. */
export const withLineBreaks = (text: string | null | undefined): string => (text ?? '').replace(/\r\n|\n|\r/g, '<br>');

/** Whether there is a form to fill in beside the file. */
export const hasVisibleFields = (details: DocumentMetaDataSummary): boolean =>
  documentDetailsFields.some(({ fieldName }) => details[`${fieldName}Visible`] === true);
