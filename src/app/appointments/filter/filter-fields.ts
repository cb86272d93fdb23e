import { usDate, writtenDay } from '../../core/time/date-formats';
import { SelectOption } from '../../kit/select-row/select-row.component';
import { Criteria } from '../searched-list';

/** A row of a filter, by the name of its condition. */
export interface FilterField {
  name: string;
  label: string;
  /** There are only these to choose from. */
  options?: readonly SelectOption[];
  /** It is a day: on which an appointment starts or ends, or on which it was asked for. */
  day?: 'start' | 'end' | 'createdFrom' | 'createdTo';
}

/** What the rows hold: texts, and days like "2024-03-05". */
export type FilterValues = Readonly<Record<string, string>>;

export const valuesOf = (fields: readonly FilterField[], criteria: Criteria): FilterValues =>
  Object.fromEntries(fields.map(({ name, day }) => [name, day ? writtenDay(criteria[name]) : (criteria[name] ?? '')]));

export const criteriaOf = (fields: readonly FilterField[], values: FilterValues): Criteria =>
  Object.fromEntries(fields.map(({ name, day }) => [name, day ? usDate(values[name]!) : values[name]]));

/** The key of the text that says what is wrong with the days. */
export function objectionTo(fields: readonly FilterField[], values: FilterValues): string | undefined {
  const valueOf = (day: FilterField['day']) => values[fields.find((field) => field.day === day)!.name]!;
  const [start, end, from, to] = [valueOf('start'), valueOf('end'), valueOf('createdFrom'), valueOf('createdTo')];
  if (start && end && start > end) return 'appointments.errorMessage.appointmentDateValidation';
  if (to && !from) return 'appointments.errorMessage.createdOnFromIsRequired';
  if (from && !to) return 'appointments.errorMessage.createdOnToIsRequired';
  return from > to ? 'appointments.errorMessage.createdDateValidation' : undefined;
}
