import { DocumentDetails, isSeries } from '../document-details';
import { DocumentRequirement } from '../requirement';

export type RoundAction = 'delete' | 'edit' | 'view' | 'upload';
export type RowAction = 'viewAccounts' | 'upload' | 'edit' | 'renew' | 'delete';

export interface OfferedActions {
  /** Behind the round button. */
  round: RoundAction[];
  /** In a row under the document. */
  row: RowAction[];
  /** Somebody else reports what is to be proven: only the accounts can be looked at. */
  isLocked: boolean;
}

/** What a representative can do about a requirement, or about the renewal of its document. */
export function offeredActions(
  requirement: DocumentRequirement,
  reply: DocumentDetails,
  { isRenewalDocument = false, isDoseChosen = false } = {},
): OfferedActions {
  const { templateType, docUploadRequired, docOid, docMongoKey } = reply.DocumentMetaDataSummary;
  // What the hospital hands in is its own.
  const isOwn = !requirement.providerTemplate;
  const isSingle = !isSeries(reply);
  const isCheckWithoutFile = templateType === 'CBC' && docUploadRequired === true && !docMongoKey;
  const isStored = !!docOid;
  const isThere = isStored && !isCheckWithoutFile;
  // Until it has expired, it is renewed instead.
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
