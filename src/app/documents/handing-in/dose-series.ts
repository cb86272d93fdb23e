import { DocumentSeriesType, SerialUploadDocumentDetails } from '../document-details';

/** Earlier vaccines were monovalent. */
const bivalentSince = '2023-04-01';

/** Adds a new file to the keys of a series: for its own dose, and for all others without a file if `isEntireSeries`. */
export function withNewDose(series: SerialUploadDocumentDetails, docMongoKey: string, isEntireSeries: boolean): string {
  const keys = series.documentMongoKey.split(',');
  keys[Math.min(series.attachmentCount, keys.length)] = docMongoKey;
  if (isEntireSeries) {
    for (let dose = 0; dose < Number(series.subdescription); dose++) keys[dose] ||= docMongoKey;
  }
  return keys.join(',');
}

/** Whether the next dose has no file yet, so that the new file may prove it too. */
export function isNextDoseOpen({
  attachmentCount,
  subdescription,
  documentMongoKey,
}: SerialUploadDocumentDetails): boolean {
  const next = attachmentCount + 1;
  return next !== Number(subdescription) && !documentMongoKey.split(',')[next];
}

/** Whether a vaccine of this kind was in use on that day, such as "2024-03-05". */
export function isTypeOfItsTime({ description }: DocumentSeriesType, day: string): boolean {
  if (description.includes('monovalent')) return day < bivalentSince;
  return !description.includes('bivalent') || day >= bivalentSince;
}
