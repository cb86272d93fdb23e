import { addBusinessDays } from 'date-fns/addBusinessDays';
import { lightFormat } from 'date-fns/lightFormat';
import { writtenMoment } from '../../../core/time/written-moment';
import { TierChangeRequest } from '../company-plan';

/** How far a request has come. */
export interface RequestStep {
  /** The key of its text. */
  label: string;
  color: 'talmor-green' | 'talmor-grey' | 'talmor-red';
  /** When it was taken; empty before. */
  date: string;
  /** What the service's staff said to it. */
  notes: string;
}

/** One that was turned down at its review has no step between. */
export function requestSteps(request: TierChangeRequest): RequestStep[] {
  const { status, errorMessage, processedOn } = request;
  const notes = request.notes ?? '';
  const reviewed = shortDate(writtenMoment(request.reviewedOn));
  const processed = shortDate(writtenMoment(processedOn));
  const submission = step('requestPending', 'talmor-green');
  const isNoted = ['APPROVED', 'COMPLETED', 'REJECTED'].includes(status);
  const review = step(
    'approved',
    status === 'PENDING' ? 'talmor-grey' : 'talmor-green',
    reviewed,
    isNoted ? notes : '',
  );
  if (status !== 'REJECTED') {
    const isDone = status === 'COMPLETED';
    return [submission, review, step('completed', isDone ? 'talmor-green' : 'talmor-grey', isDone ? processed : '')];
  }
  const rejection = step('rejected', 'talmor-red', processed || reviewed, errorMessage || notes);
  return processed ? [submission, review, rejection] : [submission, rejection];
}

/** When it was sent, and when it will be done: the staff take five working days. */
export function schedule({ createdOn }: TierChangeRequest): { createdOn: string; completedOn: string } {
  const created = writtenMoment(createdOn);
  return { createdOn: shortDate(created), completedOn: shortDate(created && addBusinessDays(created, 5)) };
}

const step = (label: string, color: RequestStep['color'], date = '', notes = ''): RequestStep => ({
  label,
  color,
  date,
  notes,
});

/** 03/05/24 */
const shortDate = (moment: Date | undefined) => (moment ? lightFormat(moment, 'MM/dd/yy') : '');
