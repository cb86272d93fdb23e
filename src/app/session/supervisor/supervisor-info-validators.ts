import { FieldValidator } from '@angular/forms/signals';
import { supervisorEmail } from '../../kit/email-rules';

const pattern =
  (expression: RegExp): FieldValidator<string> =>
  ({ value }) =>
    !value() || expression.test(value()) ? undefined : { kind: 'pattern' };

/** Spaces at the ends are allowed, and so are empty values: `required` refuses those. */
export const SupervisorInfoValidators = {
  /** Words of plain letters with one apostrophe or hyphen, or any spaces, between them. */
  validateName: pattern(/^\s*[A-Za-z]+(?:(?:['-]|\s+)[A-Za-z]+)*\s*$/),
  validateEmail: supervisorEmail,
  validatePhone: pattern(/^\s*[\d()+-][\d()+ -]*\s*$/),
};
