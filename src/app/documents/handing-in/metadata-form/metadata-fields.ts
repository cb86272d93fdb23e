import { DocumentMetaDataSummary, FieldName } from '../../document-details';

export interface MetadataField {
  name: TextFieldName;
  kind: 'date' | 'amount' | 'text' | 'days';
  /** The member of the document's details that holds its value. */
  stored: keyof DocumentMetaDataSummary;
  /** The key of its label. */
  label: string;
  /** The key of the message if a required value is missing. */
  missing: string;
  /** What screen readers say if the label isn't fit to be read out. */
  spoken?: string;
}

/** All fields but the acknowledgement. */
export type TextFieldName = Exclude<FieldName, 'ack'>;

const field = (
  kind: MetadataField['kind'],
  name: TextFieldName,
  stored: keyof DocumentMetaDataSummary,
  text: string,
  more: Partial<MetadataField> = {},
): MetadataField => ({
  kind,
  name,
  stored,
  label: `documents.label.${text}`,
  missing: `documents.errorMessage.${text}IsRequired`,
  ...more,
});

/** In the order of the form. */
export const metadataFields: readonly MetadataField[] = [
  field('date', 'docDate', 'docDate', 'documentDate'),
  field('date', 'effectiveDate', 'docEffectiveDate', 'effectiveDate'),
  field('date', 'expirationDate', 'docExpirationDate', 'expirationDate'),
  field('date', 'sigDate', 'docSigDate', 'signatureDate'),
  field('date', 'notorizedDate', 'docNotorizedDate', 'notarizedDate'),
  field('date', 'outClauseDate', 'docOutClauseDate', 'outOfClauseDate'),
  field('amount', 'minimumValue', 'docMinimumValue', 'minimumValue'),
  field('amount', 'maximumValue', 'docMaximumValue', 'maximumValue'),
  field('text', 'certAuthority', 'docCertificationAuthority', 'certificationAuthority'),
  field('text', 'sigName', 'docSigName', 'signatureName'),
  field('text', 'sigTitle', 'docSigTitle', 'signatureTitle'),
  field('text', 'notorizedName', 'docNotorizedName', 'notarizedName'),
  field('text', 'notorizedSealNum', 'docNotorizedSealOrNumber', 'notarySealOr', {
    missing: 'documents.errorMessage.notarySealorIsRequired',
    spoken: 'Notary Seal or Number',
  }),
  field('days', 'noticeForTermDate', 'noticeForTermDays', 'noticeForTermDays'),
];
