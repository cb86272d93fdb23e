import { DocumentDetails, doseKeys, hasVisibleFields, isSeries } from '../document-details';
import { RepRequirement } from '../rep-requirement';
import { RoundButton } from '../round-actions/round-actions.component';

export interface StaffActions {
  /** Behind the round button. */
  round: RoundButton[];
  /** Under the document. */
  row?: 'upload' | 'edit';
  /** Somebody else reports what is to be proven: the round button does nothing. */
  isLocked: boolean;
}

/**
 * What hospital staff can do about a representative's requirement: hand in, change and delete what is the hospital's own,
 * and look at the rest. Of a dose series, only a chosen dose can be looked at.
 */
export function staffActions(requirement: RepRequirement, reply: DocumentDetails, dose?: number): StaffActions {
  const details = reply.DocumentMetaDataSummary;
  const { docOid, docMongoKey, docUploadRequired, renewalDocSummary } = details;
  const isOwn = requirement.providerTemplate === true;
  const isStored = !!docOid;
  // A save names one file. It would take the place of all doses, so that only what stands beside them can change.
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
