import { usDate, writtenDay } from '../../core/time/date-formats';
import { DocumentDetails, DocumentMetaDataSummary, dosesOf, storedSeries } from '../document-details';
import { RepRequirement } from '../rep-requirement';
import { StoredDocument, WithDocStatus } from '../requirement';
import { requirementStyles } from '../status/status-styles';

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
export function storedUploads({ docStatus }: RepRequirement, details: DocumentMetaDataSummary): StoredUpload[] {
  const { renewalDocSummary: renewal, docMongoKey, docUpdatedDate, docExpirationDate, inGracePeriod } = details;
  if (!renewal) return [];
  const upload = (head: string, stored: StoredDocument): StoredUpload => ({
    head,
    status: { docStatus: stored.docStatus, inGracePeriod },
    statusText: requirementStyles[stored.docStatus ?? '']?.tooltip ?? '',
    docMongoKey: stored.docMongoKey ?? '',
    submitted: usDate(writtenDay(stored.docUpdatedDate)),
    expires: usDate(writtenDay(stored.docExpirationDate)),
    note: (stored.docStatus === 'Rejected' && stored.docNote) || '',
  });
  const expiring = { docStatus, docMongoKey: docMongoKey ?? '', docUpdatedDate, docExpirationDate };
  return [upload('documents.label.ExpiringUpload', expiring), upload('documents.label.renewalUpload', renewal)];
}

/** Which doses of a series have a file, by their index. */
export function storedDoses(reply: DocumentDetails): number[] {
  const series = storedSeries(reply);
  const doses = series ? dosesOf(reply.DocumentMetaDataSummary, series) : [];
  return doses.flatMap(({ key }, dose) => (key ? dose : []));
}

/** Whether the note of whoever has looked at the document still matters. */
export function hasNote(
  { sortKey = 0 }: RepRequirement,
  { docNote, docVerificationCode }: DocumentMetaDataSummary,
): boolean {
  return !!docNote && (sortKey === 1 || (![2, 4].includes(sortKey) && docVerificationCode === 'VERA'));
}
