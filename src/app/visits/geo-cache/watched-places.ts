import { startOfToday } from 'date-fns/startOfToday';
import type { LocatedVisit } from '../../badging/stored/badging-dao';
import { RecentSignInLocationRecord, shown } from '../../badging/stored/tables';

/** A fence, with the ids of the rows that store it. */
export interface WatchedPlace {
  customerName: string;
  locationName: string;
  lat: number | string;
  long: number | string;
  /** Metres. */
  radius: number | string;
  /** The row of a recent sign-in there. */
  geoCacheId?: number;
  /** The planned visit there. */
  planAVisitId?: number;

  // planned visits only
  dateOfVisit?: string;
  timeOfVisit?: string;
}

/** The places of the recent sign-ins, and of the visits from today on that can still be signed in to. */
export function watchedPlaces(
  recentRows: readonly RecentSignInLocationRecord[],
  visits: readonly LocatedVisit[],
): { recent: WatchedPlace[]; planned: WatchedPlace[] } {
  const coming = visits.filter(
    ({ appointmentTimeStamp, pinExpired }) => appointmentTimeStamp >= startOfToday().getTime() && pinExpired !== 'true',
  );
  // A recent place and the first visit there are changed together.
  const pairs = recentRows.map((row) => ({
    row,
    visit: coming.find(({ locationOid }) => locationOid === row.locationOid),
  }));
  return {
    recent: pairs.map(({ row, visit }) => ({ ...fenceOf(row), geoCacheId: row._id, planAVisitId: visit?._id })),
    planned: coming.map((visit) => ({
      ...fenceOf(visit),
      dateOfVisit: visit.dateOfVisit,
      timeOfVisit: visit.timeOfVisit,
      geoCacheId: pairs.find((pair) => pair.visit === visit)?.row._id,
      planAVisitId: visit._id,
    })),
  };
}

function fenceOf({
  customerName,
  locationName,
  lat,
  long,
  radius,
}: RecentSignInLocationRecord | LocatedVisit): WatchedPlace {
  return { customerName: shown(customerName), locationName: shown(locationName), lat, long, radius };
}
