import { inject, Service } from '@angular/core';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { deviceStamp } from '../../core/time/date-formats';
import { turns } from '../../core/time/turns';
import { SqlService } from '../stored/sql.service';
import { RecentSignInLocationRecord, stored } from '../stored/tables';
import { radiusInMetres, splitGeoCode } from './fences';

/** A place where the user recently signed in, as the server lists it. */
export interface RecentSignInLocation {
  locationOid: string;
  customerOid: string;
  customerName: string;
  /** The name of the place. */
  locationId?: string;
  /** "40.7128,-74.0060" */
  geoCode?: string | null;
  radius?: number | string | null;
  /** "miles", "km", or anything else for metres. */
  radiusUnit?: string | null;
  enableDigitalBadging?: boolean | string | null;
}

export type RecentSignInLocationsReply =
  RecentSignInLocation[] | { CorvinResponse?: { recentSignInLocations?: RecentSignInLocation[] } };

/** Stores the places where the user recently signed in, so that the phone notices when they return. */
@Service()
export class RecentLocations {
  private readonly sql = inject(SqlService);
  private readonly profiles = inject(LoginProfileService);
  private readonly events = inject(EventsService);
  /** Runs one update at a time, because two at once would store every place twice. */
  private readonly turn = turns();

  /** Replaces the fences around the places where the user recently signed in. Failures are logged. */
  setRecentSignInLocationsToDB(reply: RecentSignInLocationsReply): Promise<void> {
    const { signOuts } = this.profiles;
    const userOid = this.profiles.getLoginUserProfile().oid;
    const locations = Array.isArray(reply) ? reply : (reply.CorvinResponse?.recentSignInLocations ?? []);
    return this.turn(async () => {
      const isOver = () => signOuts !== this.profiles.signOuts;
      if (isOver()) return;
      try {
        await this.sql.truncateTableData('geo_caching');
      } catch (error) {
        console.error('Could not clear the recent sign-in locations', error);
        return;
      }
      for (const location of locations) {
        if (isOver()) return;
        await this.sql.insert('geo_caching', { ...recordOf(location), userOid });
      }
      if (!isOver()) this.events.publish('user:geoLocationUpdate');
    });
  }
}

function recordOf(location: RecentSignInLocation): Partial<RecentSignInLocationRecord> {
  const { locationOid, customerOid, customerName, locationId, geoCode, radius, radiusUnit } = location;
  return {
    locationOid,
    customerOid,
    customerName: stored(customerName),
    locationName: stored(locationId),
    ...splitGeoCode(geoCode),
    enableDigitalBadge: String(location.enableDigitalBadging || false),
    radius: Number(radius) && radiusUnit ? radiusInMetres(radius, radiusUnit) : '',
    createdOn: deviceStamp(new Date()),
    isGeofenceDone: 0,
  };
}
