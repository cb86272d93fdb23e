import { signal } from '@angular/core';
import { FieldValidator } from '@angular/forms/signals';
import { supervisorEmail } from '../../kit/email-rules';

/**
 * Returns a text with plain apostrophes, spaces and hyphens, and without invisible marks. iPhones type curved
 * apostrophes, and copied phone numbers bring the rest.
 */
export const plain = (text: string): string =>
  text
    .replace(/\p{Cf}/gu, '')
    .replace(/[‘’]/g, "'")
    .replace(/\s/g, ' ')
    .replace(/\p{Pd}/gu, '-');

/** A value of invisible marks alone stays as it is, because the rules would accept an empty one. */
const ofPlainText =
  (rule: FieldValidator<string>): FieldValidator<string> =>
  (field) =>
    rule({ ...field, value: signal(plain(field.value()) || field.value()) });

/** Returns a rule for the number of characters. Invisible marks don't count. */
export const atMost = (limit: number) =>
  ofPlainText(({ value }) => (value().length > limit ? { kind: 'maxLength' } : undefined));

const pattern = (expression: RegExp) =>
  ofPlainText(({ value }) => (!value() || expression.test(value()) ? undefined : { kind: 'pattern' }));

/** Spaces at the ends are allowed, and so are empty values: `required` refuses those. */
export const SupervisorInfoValidators = {
  /** Words of plain letters with one apostrophe or hyphen, or any spaces, between them. */
  validateName: pattern(/^\s*[A-Za-z]+(?:(?:['-]|\s+)[A-Za-z]+)*\s*$/),
  validateEmail: ofPlainText(supervisorEmail),
  validatePhone: pattern(/^\s*[\d()+-][\d()+ -]*\s*$/),
};
