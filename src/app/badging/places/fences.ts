import type { Position } from '../../platform/background-position';
import type { Device } from '../../platform/device';
import type { VisitFence } from '../stored/badging-dao';
import { PlannedVisitRecord, RecentSignInLocationRecord, shown } from '../stored/tables';

/** A circle as the tables hold it: numbers, numbers as texts, or nothing. */
export interface Fence {
  lat: number | string | null;
  long: number | string | null;
  /** Metres. */
  radius: number | string | null;
}

/** A fence that the position is watched against; the notifications about it carry it too. */
export interface GeofenceEntry {
  _id: number;
  customerOid: string;
  customerName: string;
  locationOid: string;
  locationName: string;
  latitude: number | string;
  longitude: number | string;
  /** Metres. */
  radius: number | string;
  digitalBadge: string;
  /** 1 while the phone was last seen inside, 0 outside. */
  isGeofenceDone: number | null;

  // today's visits only
  userPlanVisitOid?: number;
  vcOid?: string;
  vendorRepOid?: string;
  repRegistration?: string;

  // today's visits with a PIN or badge only
  signOutArray?: 'signOut';
  badgingType?: PlannedVisitRecord['badgingType'];
  badgeNumber?: string;

  // where the phone was when the notification was raised
  userCurrentLatitude?: number;
  userCurrentLongitude?: number;
}

/** The fence of a place where the user signed in lately or has a visit on a later day. */
export function placeFence(row: RecentSignInLocationRecord): GeofenceEntry {
  return {
    _id: row._id,
    customerOid: row.customerOid,
    customerName: shown(row.customerName),
    locationOid: row.locationOid,
    locationName: shown(row.locationName),
    latitude: row.lat,
    longitude: row.long,
    radius: row.radius,
    digitalBadge: row.enableDigitalBadge,
    isGeofenceDone: row.isGeofenceDone,
  };
}

/** The fence of a visit today that has no PIN or badge yet. */
export function signInFence(row: VisitFence): GeofenceEntry {
  const { userPlanVisitOid, vcOid, vendorRepOid, repRegistration } = row;
  return { ...placeFence(row), userPlanVisitOid, vcOid, vendorRepOid, repRegistration };
}

/** The fence of a visit today that has its PIN or badge. */
export function signOutFence(row: VisitFence): GeofenceEntry {
  const { badgingType, badgeNumber } = row;
  return { ...signInFence(row), signOutArray: 'signOut', badgingType, badgeNumber };
}

/** The representative's fences, by what they were made of. */
export interface KnownFences {
  recent: GeofenceEntry[];
  future: GeofenceEntry[];
  today: GeofenceEntry[];
  issued: GeofenceEntry[];
}

/** Where to offer signing in: one fence a place, today's visit before all others, none where a PIN or badge is out. */
export function signInFences({ recent, future, today, issued }: KnownFences): GeofenceEntry[] {
  const fences = new Map<string, GeofenceEntry>();
  for (const fence of [...recent, ...future]) if (!fences.has(placeOf(fence))) fences.set(placeOf(fence), fence);
  for (const fence of today) fences.set(placeOf(fence), fence);
  for (const fence of issued) fences.delete(placeOf(fence));
  return [...fences.values()];
}

/** Entries with the same place share their `isGeofenceDone` in the tables. */
export const placeOf = (fence: GeofenceEntry): string => `${fence.customerOid} ${fence.locationOid}`;

/** The others can't be watched. */
export const isLocated = ({ latitude, longitude }: GeofenceEntry): boolean =>
  !isNaN(numberIn(latitude)) && !isNaN(numberIn(longitude));

/** Degrees or metres out of a column; NaN when it holds none. */
export const numberIn = (column: number | string | null): number => parseFloat(String(column));

/** Whether the phone counts as being at a place. Without a position or the place's coordinates it is outside. */
export function isInsideFence(position: Position | undefined, fence: Fence, os: Device['os']): boolean {
  return !!position && metresBeyond(position, fence, os) < 0;
}

/** Whether the phone has certainly left a place. Indoors it may be some hundred metres off. */
export function isBeyondFence(position: Position, fence: Fence, os: Device['os']): boolean {
  return metresBeyond(position, fence, os) >= (position.accuracy ?? 0);
}

/** From the edge of a fence to the phone; negative inside. */
function metresBeyond({ latitude, longitude }: Position, fence: Fence, os: Device['os']): number {
  const metres = getDistanceFromLatLonInKm(latitude, longitude, numberIn(fence.lat), numberIn(fence.long));
  return metres - (numberIn(fence.radius) || 0) - (os === 'android' ? 50 : 0);
}

/** The distance between two points given in degrees, in METRES, whatever the name says. */
export function getDistanceFromLatLonInKm(lat1: number, lon1: number, lat2: number, lon2: number): number {
  const half = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2;
  const a = half(lat2 - lat1) + Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * half(lon2 - lon1);
  return 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a)) * 6371 * 1000;
}

const radians = (degrees: number): number => (degrees * Math.PI) / 180;

/** The radius of a fence as the server gives it; any unit but "miles" and "km" means metres. */
export function radiusInMetres(radius: number | string | null | undefined, unit?: string | null): number {
  return Number(radius || 0) * (unit === 'miles' ? 1609.344 : unit === 'km' ? 1000 : 1);
}

/** The halves of "40.7128, -74.0060"; empty texts for what is missing. */
export function splitGeoCode(geoCode: string | null | undefined): { lat: string; long: string } {
  const [lat = '', long = ''] = (geoCode ?? '').split(',');
  return { lat: lat.trim(), long: long.trim() };
}
