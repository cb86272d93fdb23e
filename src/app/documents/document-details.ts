import { StoredDocument } from './requirement';

const field = <Name extends string>(
  fieldName: Name,
  fieldLabel: string,
  dataType: 'date' | 'text' | 'checkbox',
  fieldValueKey: string,
  validator?: string,
) => ({ fieldName, fieldLabel, dataType, fieldValueKey, validator });

/** The details that a document's definition may ask for in addition to the file, in the order of the forms. */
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

/** A date as the server sends it. Read it with `writtenDay`. */
type ServerDay = string | number | null;

/** A requirement's definition, and the document stored for it. */
export interface DocumentMetaDataSummary extends Partial<Record<`${FieldName}${'Visible' | 'Required'}`, boolean>> {
  /** Empty if no document is stored. */
  docOid?: string;
  docName?: string;
  /** The key of the stored file. A dose series has several, separated by commas, in the order of the doses. */
  docMongoKey?: string | null;
  docUpdatedDate?: ServerDay;
  docExpirationDate?: ServerDay;
  /** The reviewer's note. */
  docNote?: string;
  /** The code of the dose series that the document belongs to. */
  docSeriesType?: string;
  /** For "CVD19", the page leaves out the explanation of the series. */
  docSeriesSubcategory?: string;
  disclaimer?: string | null;
  renewalDocSummary?: StoredDocument | '' | null;
  // The values of the form fields.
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
  /** The user who has acknowledged the document; empty until then. */
  docAckSig?: string | null;

  defOid?: string;
  defName?: string;
  templateOid?: string;
  templateName?: string;
  /** "CBC" is the criminal background check. */
  templateType?: string;
  /** The template is assigned to representatives automatically. */
  autoAssignable?: boolean;
  oneCredentialCustomer?: boolean;
  customerName?: string;
  /** "ACK" is a policy. */
  docTypeCode?: string;
  /** The policy has a file to read. */
  defHasTemplate?: boolean;
  /** "VERA" is a document that was verified as an alternate. */
  docVerificationCode?: string;
  inGracePeriod?: boolean;
  /** False if the partner reports the result, so that there is nothing to upload. */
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

/** A requirement's details, as the server sends them. */
export interface DocumentDetails {
  DocumentMetaDataSummary: DocumentMetaDataSummary;
  /** The dose series to choose from; empty if the document has a single file. */
  DocumentSeriesType: readonly DocumentSeriesType[];
}

/** Fills in the series list if the server leaves it out or sends null. Undefined if the details are missing. */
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
  /** The keys of the files that are stored already, as the server sent them. */
  documentMongoKey: string;
}

export const isSeries = ({ DocumentSeriesType: types }: DocumentDetails): boolean => types.length > 0;

/** The file keys of a series, in the order of the doses. The key is empty for a dose without a file. */
export const doseKeys = ({ docMongoKey }: DocumentMetaDataSummary): string[] => docMongoKey?.split(',') ?? [];

/** The series that the stored document belongs to. */
export const storedSeries = ({ DocumentMetaDataSummary: details, DocumentSeriesType: types }: DocumentDetails) =>
  types.find(({ code }) => code === details.docSeriesType);

/** The doses of a series, with the key of the file, if there is one, and whether a file can be uploaded. */
export function dosesOf(
  details: DocumentMetaDataSummary,
  series: DocumentSeriesType,
): { key: string; isDue: boolean }[] {
  const keys = series.code === details.docSeriesType ? doseKeys(details) : [];
  const length = /^\d+$/.test(series.subdescription) ? Number(series.subdescription) : 0;
  return Array.from({ length }, (_, dose) => ({ key: keys[dose] ?? '', isDue: dose <= keys.length }));
}

/** The dose that a new file is for: `dose`, or else the one after those stored. Empty outside a series. */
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

/** Templates that several accounts share have their own name. */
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

/** Turns line breaks into HTML. */
export const withLineBreaks = (text: string | null | undefined): string => (text ?? '').replace(/\r\n|\n|\r/g, '<br>');

/** Whether there is a form to fill in besides the file. */
export const hasVisibleFields = (details: DocumentMetaDataSummary): boolean =>
  documentDetailsFields.some(({ fieldName }) => details[`${fieldName}Visible`] === true);
