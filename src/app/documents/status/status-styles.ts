/** How a document's or representative's status is drawn. */
export interface DocumentStatusStyle {
  /**
   * The name of an Ionic colour. `statusSign` passes it on as the icon's `color`, unless a grace
   * period replaces it with "talmor-orange".
   */
  class: 'talmor-red' | 'talmor-orange' | 'talmor-green' | 'talmor-lightblue';
  /** Hexadecimal, without the "#". */
  color: string;
  /**
   * An ionicons name with hyphens. The icon must also be in `statusIcons`, under its camel-case
   * name.
   */
  icon: string;
  /** Shown when the icon is tapped. */
  tooltip?: string;
}

/**
 * Including undefined makes callers deal with a status that has no entry. Number keys are stored
 * as strings, so 1 and "1" find the same style.
 */
type StatusStyles = Readonly<Record<string | number, Readonly<DocumentStatusStyle> | undefined>>;

/**
 * The shared part of the styles below, spread first so that an entry can override it: `Missing`
 * keeps the class "talmor-red" but replaces "cc0000" with "D32F2F". Without `as const` the class
 * would widen to a plain string and no longer fit `DocumentStatusStyle`.
 */
const red = { class: 'talmor-red', color: 'cc0000' } as const;
const orange = { class: 'talmor-orange', color: 'ff9933' } as const;
const green = { class: 'talmor-green', color: '669933' } as const;
const blue = { class: 'talmor-lightblue', color: '00a3ad' } as const;

/** By a requirement's `docStatus`. */
export const requirementStyles: StatusStyles = {
  Missing: { ...red, color: 'D32F2F', icon: 'alert-circle-outline', tooltip: 'Missing' },
  Rejected: { ...red, icon: 'close-circle-outline', tooltip: 'Rejected' },
  Expired: { ...red, icon: 'stopwatch-outline', tooltip: 'Expired' },
  'Does Not Meet Requirements': { ...red, icon: 'alert-circle-outline', tooltip: 'Does Not Meet Requirements' },
  Incomplete: { ...red, icon: 'alert-circle-outline', tooltip: 'Incomplete' },
  Unverified: { ...blue, icon: 'alert-circle-outline', tooltip: 'Unverified' },
  'Verified Alternate': { ...orange, icon: 'checkmark-circle-outline', tooltip: 'Verified Alternate' },
  'In Series': { ...orange, icon: 'albums-outline', tooltip: 'In Series' },
  Verified: { ...green, icon: 'checkmark-circle-outline', tooltip: 'Verified' },
  'Meets Requirement': { ...green, icon: 'checkmark-circle-outline', tooltip: 'Meets Requirement' },
  Expiring: { ...green, icon: 'alarm-outline', tooltip: 'Expiring' },
  'In Progress': { ...blue, icon: 'alert-circle-outline', tooltip: 'In Progress' },
  'Declined - No SSN Provided': { ...orange, icon: 'alert-circle-outline', tooltip: 'Declined - No SSN Provided' },
  Acknowledged: { ...green, icon: 'checkmark-circle-outline', tooltip: 'Acknowledged' },
  'Acknowledgement Required': { ...red, icon: 'close-circle-outline', tooltip: 'Acknowledgement Required' },
};

/**
 * Kept apart so that a name and its number share one style object: "missing" and 1 both lead to
 * `byName.missing`, and a change here reaches both. The keys are lower case, unlike those of
 * `requirementStyles`, and the looks differ too: "unverified" is red here, while `Unverified` is
 * blue there. `verified` has no tooltip, so whoever reads these styles must allow for its absence.
 */
const byName = {
  missing: { ...red, icon: 'close-circle-outline', tooltip: 'Missing' },
  rejected: { ...red, icon: 'remove-circle', tooltip: 'Rejected' },
  expired: { ...red, icon: 'close-circle', tooltip: 'Expired' },
  unverified: { ...red, icon: 'close-circle', tooltip: 'Unverified' },
  in_series: { ...orange, icon: 'alert-circle', tooltip: 'In Series' },
  verified_alternate: { ...orange, icon: 'alert-circle', tooltip: 'Verified Alternate' },
  in_progress: { ...blue, icon: 'alert-circle-outline', tooltip: 'In Progress' },
  expiring: { ...green, icon: 'checkmark-circle-outline', tooltip: 'Expiring' },
  declined_no_ssn: { ...orange, icon: 'alert-circle-outline', tooltip: 'Declined - No SSN Provided' },
  verified: { ...green, icon: 'checkmark-circle-outline' },
};

/** By a representative's request status, which comes as a name or as its number, and by the result of a check. */
export const representativeStyles: StatusStyles = {
  ...byName,
  1: byName.missing,
  2: byName.rejected,
  3: byName.expired,
  4: byName.unverified,
  5: byName.in_series,
  6: byName.verified_alternate,
  7: byName.in_progress,
  8: byName.expiring,
  9: byName.declined_no_ssn,
  999: byName.verified,
  ALERT: { ...orange, icon: 'alert-circle' },
  FAIL: { ...red, icon: 'alert-circle' },
  NA: { ...orange, icon: 'alert-circle' },
  PASS: { ...green, icon: 'checkmark-circle' },
};
