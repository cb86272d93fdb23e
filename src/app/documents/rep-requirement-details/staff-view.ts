import { usDate, writtenDay } from '../../core/time/date-formats';
import { DocumentDetails, DocumentMetaDataSummary, doseKeys, storedSeries } from '../document-details';
import { RepRequirement } from '../rep-requirement';
import { RenewalDocSummary, WithDocStatus } from '../requirement';
import { requirementStyles } from '../status-styles';

/** One of two files, while a new document waits to take the place of one that expires. */
export interface StoredUpload {
  /** The key of its name. */
  head: string;
  status: WithDocStatus;
  statusText: string;
  docMongoKey: string;
  submitted: string;
  expires: string;
  /** Why it was rejected. */
  note: string;
}

/** Both files; none when there is only one. */
export function storedUploads(requirement: RepRequirement, details: DocumentMetaDataSummary): StoredUpload[] {
  const { renewalDocSummary: renewal, inGracePeriod } = details;
  if (!renewal) return [];
  const upload = (head: string, docStatus: string | undefined, about: RenewalDocSummary, note = ''): StoredUpload => ({
    ...{ head, note, status: { docStatus, inGracePeriod }, docMongoKey: about.docMongoKey ?? '' },
    statusText: requirementStyles[docStatus ?? '']?.tooltip ?? '',
    submitted: usDate(writtenDay(about.docUpdatedDate)),
    expires: usDate(writtenDay(about.docExpirationDate)),
  });
  const { docMongoKey, docUpdatedDate, docExpirationDate } = details;
  const expiring = { docMongoKey: docMongoKey ?? '', docUpdatedDate, docExpirationDate };
  const note = renewal.docStatus === 'Rejected' ? renewal.docNote : '';
  return [
    upload('documents.label.ExpiringUpload', requirement.docStatus, expiring),
    upload('documents.label.renewalUpload', renewal.docStatus, renewal, note),
  ];
}

/** The doses of a series that have a file, with their index. */
export function storedDoses(reply: DocumentDetails): { dose: number; name: string }[] {
  const { DocumentMetaDataSummary: details } = reply;
  const keys = doseKeys(details).slice(0, Number(storedSeries(reply)?.subdescription));
  return keys.flatMap((key, dose) => (key ? { dose, name: `${details.docName ?? ''} ${dose + 1}` } : []));
}

/** Whether the note of whoever has looked at the document still matters. */
export function hasNote(
  { sortKey = 0 }: RepRequirement,
  { docNote, docVerificationCode }: DocumentMetaDataSummary,
): boolean {
  return !!docNote && (sortKey === 1 || (![2, 4].includes(sortKey) && docVerificationCode === 'VERA'));
}
