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

export const deviceZone = (): AppointmentTimeZone => zoneWith((date) => -date.getTimezoneOffset()) ?? eastern;

/** The time zone of a facility, under the facility's own name for it, or the phone's if the facility has none. */
export function zoneOf(location: LocationSummary): AppointmentTimeZone {
  const { timeZoneGMTSubDescription: area, timeZoneGMTDescription } = location;
  if (!area && !timeZoneGMTDescription) return deviceZone();
  const zone =
    timezoneList.find((zone) => zone.area === area) ??
    zoneWith((date) => tzOffset(timeZoneGMTDescription, date)) ??
    eastern;
  return { area: area || zone.area, tzone: zone.tzone };
}

/** The time zone of a stored appointment. It keeps its code, even an unknown one. */
export function storedZone(tzone: string): AppointmentTimeZone {
  return { area: (timezoneList.find((zone) => zone.tzone === tzone) ?? eastern).area, tzone };
}

/** Finds a zone by its standard time: the smaller of its UTC offsets (in minutes) in January and July. */
function zoneWith(offsetAt: (date: Date) => number) {
  const standard = Math.min(...[0, 6].map((month) => offsetAt(new Date(2024, month, 1)))) / 60;
  return timezoneList.find(({ offset }) => offset === standard);
}
