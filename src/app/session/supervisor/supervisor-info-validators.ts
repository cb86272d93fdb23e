import { FieldValidator } from '@angular/forms/signals';
import { supervisorEmail } from '../../kit/email-rules';

const pattern =
  (expression: RegExp): FieldValidator<string> =>
  ({ value }) =>
    !value() || expression.test(value()) ? undefined : { kind: 'pattern' };

/** Spaces at the ends don't count, and whether anything was entered is for `required` to say. */
export const SupervisorInfoValidators = {
  /** Words of plain letters with one apostrophe or hyphen, or any spaces, between them. */
  validateName: pattern(/^\s*[A-Za-z]+(?:(?:['-]|\s+)[A-Za-z]+)*\s*$/),
  validateEmail: supervisorEmail,
  validatePhone: pattern(/^\s*[\d()+-][\d()+ -]*\s*$/),
};
