import { addBusinessDays } from 'date-fns/addBusinessDays';
import { lightFormat } from 'date-fns/lightFormat';
import { writtenMoment } from '../../../core/time/written-moment';
import { TierChangeRequest } from '../company-plan';

/** One step in the progress of a request. */
export interface RequestStep {
  /** The key of the step's text. */
  label: string;
  color: 'talmor-green' | 'talmor-grey' | 'talmor-red';
  /** The day on which the step was done, or empty until then. */
  date: string;
  /** The notes of the service's staff. */
  notes: string;
}

/** A request that was rejected at its review skips the step "approved". */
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

/** When a request was sent, and when it will be done. The service's staff take five working days. */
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

/** Formats a date as "03/05/24". */
const shortDate = (moment: Date | undefined) => (moment ? lightFormat(moment, 'MM/dd/yy') : '');
