/** A planned visit with its PIN or badge. */
export interface PlannedVisitRecord {
  _id: number;
  userOid: string;
  customerOid: string;
  vcOid: string;
  vendorRepOid: string;
  /** Quotes doubled, as in every name and free text here: see `stored` and `shown`. */
  customerName: string;
  locationOid: string;
  locationName: string;
  departmentOid: string;
  /** "true" for a visit planned from an appointment. */
  appointmentOid: string;
  visitingContact: string;
  visitingContactTitle: string | null;
  purpose: string;
  /** 2024-03-05 in the facility's calendar. */
  dateOfVisit: string;
  /** That date at 00:00 UTC, in epoch milliseconds; for ordering only. */
  dateOfVisitTimeStamp: number;
  /** 14:07 on the facility's clock. */
  timeOfVisit: string;
  /** 2024/03/05 14:07:00 on the phone's clock; empty while nothing is issued. */
  badgeGeneratedOn: string;
  /** The same in epoch milliseconds, which a phone in another time zone reads alike; older releases kept none. */
  badgeIssuedAt: number | null;
  generatedPin: string;
  /** "true" once the PIN's hour is over, never null. */
  pinExpired: string;
  /** Where the badge's PDF was written. The app's directory may have moved since: see `DocumentProvider.badgePath`. */
  generatedBadgeSrcPath: string;
  /** "true" or "false": see `isSet`. */
  enableDigitalBadge: string;
  badgingType: 'badge' | 'pin' | '';
  repRegistration: string;
  /** Date and time of the visit read on the phone's clock, in epoch milliseconds. */
  appointmentTimeStamp: number;
  createdOn: string;
  updatedOn: string;
  visitDetails: string;
  badgeNumber: string;
  /** The folder of the badge's PDF: 2024-03-05, the phone's date when it was written. */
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

/** A fence around a place where the user signed in lately. */
export interface RecentSignInLocationRecord {
  _id: number;
  locationOid: string;
  customerOid: string;
  customerName: string;
  locationName: string;
  userOid: string;
  /** Degrees; the empty text when unknown. */
  lat: number | string;
  long: number | string;
  enableDigitalBadge: string;
  /** Metres; may be the empty text. */
  radius: number | string;
  createdOn: string;
  /** 1 while the phone was last seen inside. */
  isGeofenceDone: number | null;
}

/** The fence of one planned visit. */
export interface VisitGeofenceRecord extends RecentSignInLocationRecord {
  userPlanVisitOid: number;
  /** 0: to sign in, 1: to sign out. */
  geoLocationStatus: 0 | 1;
  dateOfVisit: string;
  /** 1 once a notification about the visit fired. */
  isTriggered: number | null;
  isReminder: number | null;
  /** The reminder's notification. */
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

/** A name or free text as the tables keep it: every single quote doubled. */
export const stored = (text: string | null | undefined): string => (text ?? '').replaceAll("'", "''");
/** The same text as the user wrote it, to be shown, compared or sent. */
export const shown = (text: string | null | undefined): string => (text ?? '').replaceAll("''", "'");

/** The account that a stored visit names. */
export const accountOf = (visit: PlannedVisitRecord) => {
  const { customerOid, customerName, vcOid, vendorRepOid, repRegistration } = visit;
  return { customerOid, customerCompanyName: shown(customerName), vcOid, vendorRepOid, repRegistration };
};

/** Reads a column like `enableDigitalBadge`: only true and the text "true" count. */
export const isSet = (flag: unknown): boolean => flag === true || flag === 'true';
