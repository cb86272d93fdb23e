import { tzOffset } from '@date-fns/tz/tzOffset';
import type { LocationSummary } from '../../badging/places/facilities';

/** The time zone of an appointment: its name, and the server's code for it. */
export interface AppointmentTimeZone {
  area: string;
  tzone: string;
}

/** The zones that the server has codes for, with their standard time in hours from UTC. */
const eastern = { area: 'Eastern Standard Time', offset: -5, tzone: 'TZ004' };
const timezoneList = [
  eastern,
  { area: 'Central Standard Time', offset: -6, tzone: 'TZ003' },
  { area: 'Mountain Standard Time', offset: -7, tzone: 'TZ002' },
  { area: 'Pacific Standard Time', offset: -8, tzone: 'TZ001' },
  { area: 'Alaska Standard Time', offset: -9, tzone: 'TZ009' },
  { area: 'Hawaii Standard Time', offset: -10, tzone: 'TZ013' },
];

/** That of the phone. */
export const deviceZone = (): AppointmentTimeZone => zoneWith((date) => -date.getTimezoneOffset()) ?? eastern;

/** That of a facility, under its own name for it; the phone's where nothing tells of one. */
export function zoneOf(location: LocationSummary): AppointmentTimeZone {
  const { timeZoneGMTSubDescription: area, timeZoneGMTDescription } = location;
  if (!area && !timeZoneGMTDescription) return deviceZone();
  const zone =
    timezoneList.find((zone) => zone.area === area) ??
    zoneWith((date) => tzOffset(timeZoneGMTDescription, date)) ??
    eastern;
  return { area: area || zone.area, tzone: zone.tzone };
}

/** That of a stored appointment, which keeps its code. */
export function storedZone(tzone: string): AppointmentTimeZone {
  return { area: (timezoneList.find((zone) => zone.tzone === tzone) ?? eastern).area, tzone };
}

/** By the minutes from UTC, of which the standard time is the lesser: either January or July has it. */
function zoneWith(offsetAt: (date: Date) => number) {
  const standard = Math.min(...[0, 6].map((month) => offsetAt(new Date(2024, month, 1)))) / 60;
  return timezoneList.find(({ offset }) => offset === standard);
}
