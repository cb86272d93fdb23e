import { usDate, writtenDay } from '../../core/time/date-formats';
import { DocumentDetails, DocumentMetaDataSummary, dosesOf, storedSeries } from '../document-details';
import { RepRequirement } from '../rep-requirement';
import { StoredDocument, WithDocStatus } from '../requirement';
import { requirementStyles } from '../status/status-styles';

/** One of the two files of a document with a renewal: the expiring file or the new one. */
export interface StoredUpload {
  /** The key of the heading. */
  head: string;
  status: WithDocStatus;
  statusText: string;
  docMongoKey: string;
  submitted: string;
  expires: string;
  /** Why the file was rejected. */
  note: string;
}

/** The expiring file and its renewal; empty if there is no renewal. */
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

/** The indexes of the doses that have a file. */
export function storedDoses(reply: DocumentDetails): number[] {
  const series = storedSeries(reply);
  const doses = series ? dosesOf(reply.DocumentMetaDataSummary, series) : [];
  return doses.flatMap(({ key }, dose) => (key ? dose : []));
}

/** Whether the reviewer's note still matters. */
export function hasNote(
  { sortKey = 0 }: RepRequirement,
  { docNote, docVerificationCode }: DocumentMetaDataSummary,
): boolean {
  return !!docNote && (sortKey === 1 || (![2, 4].includes(sortKey) && docVerificationCode === 'VERA'));
}
