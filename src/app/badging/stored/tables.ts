/** A planned visit with its PIN or badge. */
export interface PlannedVisitRecord {
  _id: number;
  userOid: string;
  customerOid: string;
  vcOid: string;
  vendorRepOid: string;
  /** In names and free texts, single quotes are stored doubled: see `stored` and `shown`. */
  customerName: string;
  locationOid: string;
  locationName: string;
  departmentOid: string;
  /** "true" for a visit planned from an appointment. */
  appointmentOid: string;
  visitingContact: string;
  visitingContactTitle: string | null;
  purpose: string;
  /** Like "2024-03-05", in the facility's time zone. */
  dateOfVisit: string;
  /** `dateOfVisit` at 00:00 UTC, in epoch milliseconds. Only for sorting. */
  dateOfVisitTimeStamp: number;
  /** Like "14:07", in the facility's time zone. */
  timeOfVisit: string;
  /** Like "2024/03/05 14:07:00", in the phone's time zone. Empty until a PIN or badge is issued. */
  badgeGeneratedOn: string;
  /** The same in epoch milliseconds, which stays right in another time zone. Older releases didn't store it. */
  badgeIssuedAt: number | null;
  generatedPin: string;
  /** "true" after the PIN has expired, never null. */
  pinExpired: string;
  /** Where the badge's PDF was written. The app's directory may have moved since: see `DocumentProvider.badgePath`. */
  generatedBadgeSrcPath: string;
  /** "true" or "false": see `isSet`. */
  enableDigitalBadge: string;
  badgingType: 'badge' | 'pin' | '';
  repRegistration: string;
  /** The visit's date and time, read in the phone's time zone, in epoch milliseconds. */
  appointmentTimeStamp: number;
  createdOn: string;
  updatedOn: string;
  visitDetails: string;
  badgeNumber: string;
  /** The folder of the badge's PDF, named after the phone's date when it was written, like "2024-03-05". */
  badgeDir: string;
  timezone: string;
  timeZoneArea: string | null;
  checkpointStatus: number | null;
  /** A JPEG in base64. */
  qrCode: string | null;
  qrCodeSize: number | null;
  /** 0: denied, 1: the badge's PDF is stored, 2: no PDF. */
  badgeStatus: 0 | 1 | 2 | null;
  badgeFailedMessage: string | null;
}

/** A fence around a place where the user recently signed in. */
export interface RecentSignInLocationRecord {
  _id: number;
  locationOid: string;
  customerOid: string;
  customerName: string;
  locationName: string;
  userOid: string;
  /** In degrees, or '' if unknown. */
  lat: number | string;
  long: number | string;
  enableDigitalBadge: string;
  /** In metres, or '' if unknown. */
  radius: number | string;
  createdOn: string;
  /** 1 if the phone was last seen inside. */
  isGeofenceDone: number | null;
}

/** The fence of one planned visit. */
export interface VisitGeofenceRecord extends RecentSignInLocationRecord {
  userPlanVisitOid: number;
  /** 0 if the fence offers to sign in, 1 if it offers to sign out. */
  geoLocationStatus: 0 | 1;
  dateOfVisit: string;
  /** 1 after a notification about the visit has fired. */
  isTriggered: number | null;
  isReminder: number | null;
  /** The id of the reminder's notification. */
  isReminderId: number | null;
}

export interface DbVersionRecord {
  _id: number;
  version: number;
}

export interface Tables {
  user_plan_visit: PlannedVisitRecord;
  geo_location: VisitGeofenceRecord;
  geo_caching: RecentSignInLocationRecord;
  db_version: DbVersionRecord;
}
export type TableName = keyof Tables;

const place = {
  locationOid: 'VARCHAR(20)',
  customerOid: 'VARCHAR(20)',
  customerName: 'VARCHAR(250)',
  locationName: 'VARCHAR(100)',
  userOid: 'VARCHAR(20)',
  lat: 'INTEGER',
  long: 'INTEGER',
  enableDigitalBadge: 'BOOLEAN',
  radius: 'INTEGER',
  createdOn: 'TEXT',
};

/** Every table with its columns and their types. */
export const tables: { [T in TableName]: Record<keyof Tables[T], string> } = {
  user_plan_visit: {
    _id: 'INTEGER PRIMARY KEY AUTOINCREMENT',
    userOid: 'VARCHAR(20)',
    customerOid: 'VARCHAR(20)',
    vcOid: 'VARCHAR(250)',
    vendorRepOid: 'VARCHAR(20)',
    customerName: 'VARCHAR(250)',
    locationOid: 'VARCHAR(20)',
    locationName: 'VARCHAR(100)',
    departmentOid: 'VARCHAR(20)',
    appointmentOid: 'VARCHAR(20)',
    visitingContact: 'TEXT',
    visitingContactTitle: 'TEXT',
    purpose: 'TEXT',
    dateOfVisit: 'TEXT',
    dateOfVisitTimeStamp: 'INTEGER',
    timeOfVisit: 'TEXT',
    badgeGeneratedOn: 'TEXT',
    badgeIssuedAt: 'INTEGER',
    generatedPin: 'TEXT',
    pinExpired: 'VARCHAR(5)',
    generatedBadgeSrcPath: 'TEXT',
    enableDigitalBadge: 'BOOLEAN',
    badgingType: 'TEXT',
    repRegistration: 'VARCHAR(20)',
    appointmentTimeStamp: 'INTEGER',
    createdOn: 'TEXT',
    updatedOn: 'TEXT',
    visitDetails: 'TEXT',
    badgeNumber: 'TEXT',
    badgeDir: 'TEXT',
    timezone: 'TEXT',
    timeZoneArea: 'TEXT',
    checkpointStatus: 'INTEGER',
    qrCode: 'TEXT',
    qrCodeSize: 'INTEGER',
    badgeStatus: 'INTEGER',
    badgeFailedMessage: 'TEXT',
  },
  geo_location: {
    _id: 'INTEGER PRIMARY KEY AUTOINCREMENT',
    userPlanVisitOid: 'INTEGER',
    ...place,
    geoLocationStatus: 'INTEGER',
    dateOfVisit: 'TEXT',
    isGeofenceDone: 'INTEGER',
    isTriggered: 'INTEGER',
    isReminder: 'INTEGER',
    isReminderId: 'INTEGER',
  },
  geo_caching: {
    _id: 'INTEGER PRIMARY KEY AUTOINCREMENT',
    ...place,
    isGeofenceDone: 'INTEGER',
  },
  db_version: { _id: 'INTEGER PRIMARY KEY AUTOINCREMENT', version: 'INTEGER' },
};

/** Converts a name or free text for the tables, which store every single quote doubled. */
export const stored = (text: string | null | undefined): string => (text ?? '').replaceAll("'", "''");
/** Converts a stored text back to what the user wrote, to show, compare or send it. */
export const shown = (text: string | null | undefined): string => (text ?? '').replaceAll("''", "'");

/** Returns the account of a stored visit. */
export const accountOf = (visit: PlannedVisitRecord) => {
  const { customerOid, customerName, vcOid, vendorRepOid, repRegistration } = visit;
  return { customerOid, customerCompanyName: shown(customerName), vcOid, vendorRepOid, repRegistration };
};

/** Reads a column like `enableDigitalBadge`: only true and the text "true" count. */
export const isSet = (flag: unknown): boolean => flag === true || flag === 'true';
