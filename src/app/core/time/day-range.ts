import { addDays } from 'date-fns/addDays';
import { isoDay } from './date-formats';

/** From one day to another, both written as "2024-03-05". */
export interface DayRange {
  startTime: string;
  endTime: string;
}

/** The last days up to today, on the phone's clock. */
export function lastDays(count: number, today = new Date()): DayRange {
  return { startTime: isoDay(addDays(today, -count)), endTime: isoDay(today) };
}
