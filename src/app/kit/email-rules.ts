import { FieldValidator } from '@angular/forms/signals';

/** For `validate`: `pattern` would also write the expression into the input, which can't read it. */
const email =
  (pattern: RegExp): FieldValidator<string> =>
  ({ value }) =>
    pattern.test(value()) ? undefined : { kind: 'email' };

/** A part of a host's name: letters and digits, with hyphens inside. */
const label = '[A-Za-z0-9]+(?:-+[A-Za-z0-9]+)*';

/** Joined by single dots. */
const dotted = (atom: string) => `${atom}+(?:\\.${atom}+)*`;

// What counts as an e-mail address differs with the server that judges it.

/** To sign in with: hosts may also stand as numbers in brackets. */
export const loginEmail = email(
  new RegExp(
    `^${dotted("[A-Za-z0-9`!#$%&'*+/=?^_|~-]")}@` +
      `(?:(?:${label}\\.)+[A-Za-z0-9]{2,}(?![A-Za-z0-9.-])|\\[(?:\\d{1,3}(?:\\.\\d{1,3}){3}|IPv6:[\\dA-Fa-f:]{4,39})\\])+$`,
  ),
);

/** To get a new password for: braces and letters beyond ASCII may stand before the "@". */
export const resetEmail = email(
  new RegExp(`^${dotted("[A-Za-z0-9\\u007f-\\uffff`!#$%&'*+/=?^_{|}~-]")}@(?:${label}\\.)+[A-Za-z]{2,}$`),
);

/** Of a supervisor: spaces around it don't count, and none at all passes. */
export const supervisorEmail = email(/^(?:\s*[A-Za-z0-9._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,}\s*)?$/);

/** Of a card's holder: small letters after the "@", and at most four of them at the end. */
export const cardHolderEmail = email(
  /^[\w.!#$%&'*+/=?^`{|}~-]*[a-z0-9._%+-]@(?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\.)+[a-z]{2,4}$/,
);
