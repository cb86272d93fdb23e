import { isSet } from '../../badging/stored/tables';
import { AppointmentRequestRecord } from '../appointment-requests';

export const requestStatuses = [
  { value: 'ACPT', text: 'Accepted', color: 'talmor-green' },
  { value: 'PEND', text: 'Pending', color: 'talmor-yellow' },
  { value: 'DCLN', text: 'Declined', color: 'talmor-red' },
  { value: 'EXP', text: 'Expired', color: 'talmor-red' },
] as const;

type Request = Pick<AppointmentRequestRecord, 'blockedStatus' | 'inProgress' | 'requestStatus' | 'errorMessage'>;

const isPending = ({ blockedStatus, requestStatus }: Request) => !isSet(blockedStatus) && requestStatus === 'PEND';

/** Whether the user may accept or decline the request. */
export const isSelectable = (request: Request): boolean =>
  isPending(request) || (!isSet(request.inProgress) && !!request.errorMessage);

export const isReady = (request: Request): boolean =>
  isPending(request) && !isSet(request.inProgress) && !request.errorMessage;

/** Whether a pending request is too late to accept ("overdue"), or soon will be ("late"). */
export function troubleWith(request: Request): 'overdue' | 'late' | undefined {
  if (!isPending(request) || !isSet(request.inProgress)) return undefined;
  return request.errorMessage ? 'overdue' : 'late';
}
