import { CallFailure, failureParams } from '../../core/http/failures';

/** The details of a representative's supervisor. */
export interface SupervisorInfo {
  /** Missing until the first save. */
  oid?: string;
  firstName: string;
  lastName: string;
  workPhone: string;
  email: string;
}

/** The server's message if there is no record yet. */
export const notFound = 'Supervisor info not found for the user';

/** Analytics parameters that tell which details are filled in. */
export function heldDetails({ firstName, lastName, workPhone, email }: Partial<SupervisorInfo>) {
  return { hasFirstName: !!firstName, hasLastName: !!lastName, hasWorkPhone: !!workPhone, hasEmail: !!email };
}

/** Analytics parameters for a failure, with the message that the user sees. */
export function failureEvent(failure: CallFailure, error_detail: string) {
  const { error_status = 'ERROR', ...others } = failureParams(failure) as { error_status?: unknown };
  return { ...others, error_status, error_detail };
}
