import { CallFailure, failureParams } from '../../core/http/failures';

/** Whom to turn to about a representative. */
export interface SupervisorInfo {
  /** Missing until the first save. */
  oid?: string;
  firstName: string;
  lastName: string;
  workPhone: string;
  email: string;
}

/** What the server says when there is no record yet. */
export const notFound = 'Supervisor info not found for the user';

/** Which details there are, as parameters of an analytics event. */
export function heldDetails({ firstName, lastName, workPhone, email }: Partial<SupervisorInfo>) {
  return { hasFirstName: !!firstName, hasLastName: !!lastName, hasWorkPhone: !!workPhone, hasEmail: !!email };
}

/** A failure as parameters of an analytics event, with what the user is told of it. */
export function failureEvent(failure: CallFailure, error_detail: string) {
  const { error_status = 'ERROR', ...others } = failureParams(failure) as { error_status?: unknown };
  return { ...others, error_status, error_detail };
}
