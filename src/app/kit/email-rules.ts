import { FieldValidator } from '@angular/forms/signals';

/** Returns a rule for `validate`. */
const email =
  (pattern: RegExp): FieldValidator<string> =>
  ({ value }) =>
    pattern.test(value()) ? undefined : { kind: 'email' };

/** A part of a host name: letters and digits, with hyphens only inside. */
const label = '[A-Za-z0-9]+(?:-+[A-Za-z0-9]+)*';

/** One or more atoms, joined by single dots. */
const dotted = (atom: string) => `${atom}+(?:\\.${atom}+)*`;

// Each server has its own rules for e-mail addresses.

/** For signing in. The host may also be an IP address in brackets. */
export const loginEmail = email(
  new RegExp(
    `^${dotted("[A-Za-z0-9`!#$%&'*+/=?^_|~-]")}@` +
      `(?:(?:${label}\\.)+[A-Za-z0-9]{2,}(?![A-Za-z0-9.-])|\\[(?:\\d{1,3}(?:\\.\\d{1,3}){3}|IPv6:[\\dA-Fa-f:]{4,39})\\])+$`,
  ),
);

/** For requesting a new password. The part before the "@" may contain braces and non-ASCII letters. */
export const resetEmail = email(
  new RegExp(`^${dotted("[A-Za-z0-9\\u007f-\\uffff`!#$%&'*+/=?^_{|}~-]")}@(?:${label}\\.)+[A-Za-z]{2,}$`),
);

/** For a supervisor. Spaces around the address are ignored, and an empty field is valid. */
export const supervisorEmail = email(/^(?:\s*[A-Za-z0-9._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,}\s*)?$/);

/** For a card's holder. The host must be in lower case, and end in two to four letters. */
export const cardHolderEmail = email(
  /^[\w.!#$%&'*+/=?^`{|}~-]*[a-z0-9._%+-]@(?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\.)+[a-z]{2,4}$/,
);
