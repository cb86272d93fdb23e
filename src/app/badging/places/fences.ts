import type { Position } from '../../platform/background-position';
import type { Device } from '../../platform/device';
import type { VisitFence } from '../stored/badging-dao';
import { PlannedVisitRecord, RecentSignInLocationRecord, shown } from '../stored/tables';

/** A circle, as the tables store it: its values may be numbers, texts with numbers, or empty. */
export interface Fence {
  lat: number | string | null;
  long: number | string | null;
  /** Metres. */
  radius: number | string | null;
}

/** A fence that the phone's position is compared with. Notifications about the fence contain it as their data. */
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
  /** 1 if the phone was last seen inside, 0 if outside. */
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

/** The fence of a place where the user recently signed in, or has a visit on a later day. */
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

/** The representative's fences: of recent sign-ins, of later visits, and of today's visits without and with a PIN. */
export interface KnownFences {
  recent: GeofenceEntry[];
  future: GeofenceEntry[];
  today: GeofenceEntry[];
  issued: GeofenceEntry[];
}

/** Returns one fence for each place to sign in at, preferably today's visit. Skips places with a PIN or badge. */
export function signInFences({ recent, future, today, issued }: KnownFences): GeofenceEntry[] {
  const fences = new Map<string, GeofenceEntry>();
  for (const fence of [...recent, ...future]) if (!fences.has(placeOf(fence))) fences.set(placeOf(fence), fence);
  for (const fence of today) fences.set(placeOf(fence), fence);
  for (const fence of issued) fences.delete(placeOf(fence));
  return [...fences.values()];
}

/** Identifies a place. All fences at the same place share their `isGeofenceDone` in the tables. */
export const placeOf = (fence: GeofenceEntry): string => `${fence.customerOid} ${fence.locationOid}`;

/** Whether a fence has coordinates. Others can't be watched. */
export const isLocated = ({ latitude, longitude }: GeofenceEntry): boolean =>
  !isNaN(numberIn(latitude)) && !isNaN(numberIn(longitude));

/** Reads degrees or metres from a column. Returns NaN if it has no number. */
export const numberIn = (column: number | string | null): number => parseFloat(String(column));

/** Whether the phone counts as being at a place. Without a position or the place's coordinates it is outside. */
export function isInsideFence(position: Position | undefined, fence: Fence, os: Device['os']): boolean {
  return !!position && metresBeyond(position, fence, os) < 0;
}

/** Whether the phone has certainly left a place. Indoors, its position may be off by some hundred metres. */
export function isBeyondFence(position: Position, fence: Fence, os: Device['os']): boolean {
  return metresBeyond(position, fence, os) >= (position.accuracy ?? 0);
}

/** The distance from the edge of a fence to the phone, negative if the phone is inside. */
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

/** Splits a text like "40.7128, -74.0060". Missing parts become empty texts. */
export function splitGeoCode(geoCode: string | null | undefined): { lat: string; long: string } {
  const [lat = '', long = ''] = (geoCode ?? '').split(',');
  return { lat: lat.trim(), long: long.trim() };
}
