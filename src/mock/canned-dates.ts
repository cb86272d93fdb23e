import { addDays } from 'date-fns/addDays';
import { lightFormat } from 'date-fns/lightFormat';

const dayFromNow = (days = '0') => addDays(new Date(), Number(days));

/**
 * A canned text with its dates: "{{today+20}}" is a day like 2024-03-05, "{{today-1 MM/dd/yyyy}}" one in that form.
 * "{{today-1 T}}" and its quotes become the number of milliseconds.
 */
export function fillDates(text: string): string {
  return text
    .replace(/"{{today([+-]\d+)? T}}"/g, (_, days?: string) => String(+dayFromNow(days)))
    .replace(/{{today([+-]\d+)?(?: ([^}]+))?}}/g, (_, days?: string, pattern?: string) =>
      lightFormat(dayFromNow(days), pattern ?? 'yyyy-MM-dd'),
    );
}
