import { usDate, writtenDay } from '../../core/time/date-formats';
import { SelectOption } from '../../kit/select-row/select-row.component';
import { Criteria } from '../searched-list';

/** A field of a filter. `name` is the server's name for the condition. */
export interface FilterField {
  name: string;
  label: string;
  /** The values to choose from; without them, the user types a text or picks a day. */
  options?: readonly SelectOption[];
  /** The field is a day: when an appointment starts or ends, or the first or last day on which it was created. */
  day?: 'start' | 'end' | 'createdFrom' | 'createdTo';
}

/** The values of the fields: texts, and days like "2024-03-05". */
export type FilterValues = Readonly<Record<string, string>>;

export const valuesOf = (fields: readonly FilterField[], criteria: Criteria): FilterValues =>
  Object.fromEntries(fields.map(({ name, day }) => [name, day ? writtenDay(criteria[name]) : (criteria[name] ?? '')]));

export const criteriaOf = (fields: readonly FilterField[], values: FilterValues): Criteria =>
  Object.fromEntries(fields.map(({ name, day }) => [name, day ? usDate(values[name]!) : values[name]]));

/** Returns the key of the message if the days don't fit together. */
export function objectionTo(fields: readonly FilterField[], values: FilterValues): string | undefined {
  const valueOf = (day: FilterField['day']) => values[fields.find((field) => field.day === day)!.name]!;
  const [start, end, from, to] = [valueOf('start'), valueOf('end'), valueOf('createdFrom'), valueOf('createdTo')];
  if (start && end && start > end) return 'appointments.errorMessage.appointmentDateValidation';
  if (to && !from) return 'appointments.errorMessage.createdOnFromIsRequired';
  if (from && !to) return 'appointments.errorMessage.createdOnToIsRequired';
  return from > to ? 'appointments.errorMessage.createdDateValidation' : undefined;
}
