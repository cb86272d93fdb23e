import { addDays } from 'date-fns/addDays';
import { lightFormat } from 'date-fns/lightFormat';

/** A canned text with its dates: "{{today+20}}" is a day like 2024-03-05, "{{today-1 MM/dd/yyyy}}" one in that form. */
export function fillDates(text: string): string {
  return text.replace(/{{today([+-]\d+)?(?: ([^}]+))?}}/g, (_, days?: string, pattern?: string) =>
    lightFormat(addDays(new Date(), Number(days ?? 0)), pattern ?? 'yyyy-MM-dd'),
  );
}
