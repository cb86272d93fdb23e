import { DocumentDetails, isSeries } from '../document-details';
import { DocumentRequirement } from '../requirement';

export type RoundAction = 'delete' | 'edit' | 'view' | 'upload';
export type RowAction = 'viewAccounts' | 'upload' | 'edit' | 'renew' | 'delete';

export interface OfferedActions {
  /** The actions behind the round button. */
  round: RoundAction[];
  /** The buttons under the document. */
  row: RowAction[];
  /** Whether only the accounts can be viewed, because the partner reports the background check. */
  isLocked: boolean;
}

/** What a representative can do about a requirement, or about the renewal of its document. */
export function offeredActions(
  requirement: DocumentRequirement,
  reply: DocumentDetails,
  { isRenewalDocument = false, isDoseChosen = false } = {},
): OfferedActions {
  const { templateType, docUploadRequired, docOid, docMongoKey } = reply.DocumentMetaDataSummary;
  // Representatives can't change the documents that the hospital uploads.
  const isOwn = !requirement.providerTemplate;
  const isSingle = !isSeries(reply);
  const isCheckWithoutFile = templateType === 'CBC' && docUploadRequired === true && !docMongoKey;
  const isStored = !!docOid;
  const isThere = isStored && !isCheckWithoutFile;
  // A document that expires soon is renewed instead of replaced.
  const isRenewable = isSingle && !isRenewalDocument && requirement.docStatus === 'Expiring';

  const round = {
    delete: isSingle && isOwn && isThere,
    edit: (isSingle || isDoseChosen) && isOwn && isThere && !isRenewable,
    view: isSingle ? (isOwn ? isThere : isStored) : isStored && isDoseChosen,
    upload: isSingle && isOwn && !isStored,
  };
  const row = {
    viewAccounts: requirement.templateAutoAssignable === true,
    upload: isSingle && isOwn && !isRenewable && !isThere,
    edit: isSingle && isOwn && !isRenewable && isThere,
    renew: isOwn && isStored && isRenewable,
    delete: !isSingle && isOwn && !!docMongoKey,
  };
  return {
    round: chosen(round),
    row: chosen(row),
    isLocked: requirement.templateType === 'CBC' && docUploadRequired === false,
  };
}

const chosen = <Action extends string>(actions: Record<Action, boolean>) =>
  (Object.keys(actions) as Action[]).filter((action) => actions[action]);
