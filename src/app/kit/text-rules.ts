import { FieldValidator } from '@angular/forms/signals';

/** For `validate`: requires a text of one line. Line breaks are valid only after a leading blank. */
export const wrongText: FieldValidator<string> = ({ value }) => {
  const text = value();
  if (!text.trim()) return { kind: 'missing' };
  return /^\S.*[\n\r\u2028\u2029]/.test(text) ? { kind: 'lineBreak' } : undefined;
};
