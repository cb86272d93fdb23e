import { DocumentDetails, doseKeys, hasVisibleFields, isSeries } from '../document-details';
import { RepRequirement } from '../rep-requirement';
import { RoundButton } from '../round-actions/round-actions.component';

export interface StaffActions {
  /** The actions behind the round button. */
  round: RoundButton[];
  /** The button under the document. */
  row?: 'upload' | 'edit';
  /** Whether the round button is disabled, because the partner reports the background check. */
  isLocked: boolean;
}

/**
 * What hospital staff can do about a representative's requirement: upload, change and delete the hospital's own
 * documents, and view the others. Of a dose series, only a selected dose can be viewed.
 */
export function staffActions(requirement: RepRequirement, reply: DocumentDetails, dose?: number): StaffActions {
  const details = reply.DocumentMetaDataSummary;
  const { docOid, docMongoKey, docUploadRequired, renewalDocSummary } = details;
  const isOwn = requirement.providerTemplate === true;
  const isStored = !!docOid;
  // A save names a single file, which would replace those of all doses. So only the form of a dose series can change.
  const isEditable = !isSeries(reply) || !docMongoKey || hasVisibleFields(details);

  const hasFile = isSeries(reply)
    ? dose !== undefined && !!doseKeys(details)[dose]
    : requirement.docTypeCode !== 'ACK' && !renewalDocSummary;
  const round: Record<RoundButton, boolean> = {
    delete: hasFile && isStored && isOwn,
    edit: hasFile && isStored && isOwn && isEditable,
    view: hasFile && isStored,
    upload: hasFile && !isStored && isOwn,
    viewPolicy: details.docTypeCode === 'ACK' && details.defHasTemplate === true,
  };
  const isCheck = requirement.templateType === 'CBC';
  return {
    round: (Object.keys(round) as RoundButton[]).filter((action) => round[action]),
    ...(isOwn && (isStored ? isEditable && { row: 'edit' } : { row: 'upload' })),
    isLocked: isCheck && (docUploadRequired === false || (docUploadRequired === true && isStored && !docMongoKey)),
  };
}
