import { FieldValidator } from '@angular/forms/signals';

/** For `validate`: a text of one line is missing, or has more. Line breaks pass only after a leading blank. */
export const wrongText: FieldValidator<string> = ({ value }) => {
  const text = value();
  if (!text.trim()) return { kind: 'missing' };
  return /^\S.*[\n\r\u2028\u2029]/.test(text) ? { kind: 'lineBreak' } : undefined;
};
