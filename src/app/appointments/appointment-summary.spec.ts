/*
 * Pins down how the packed texts and status codes of an appointment become what its row shows. In
 * the packed texts "#,#" separates the entries and "#:#" the sections of an entry, and a name is
 * the first section. Each table changes one thing at a time from a complete example, to show which
 * value decides.
 */
import {
  AppointmentRepDetail,
  AppointmentSummary,
  complianceOf,
  firstRep,
  firstVendor,
  isOpenable,
  vendorNames,
} from './appointment-summary';
import { appointmentTime } from './appointment-time';

/**
 * Can be opened and is shown as PASS; the cases below override single members.
 */
const rep = {
  actorStatusCode: 'ACT',
  vcStatusCode: 'ACT',
  userStatusCode: 'ACT',
  repNavigation: 'true',
  complainceStatus: 'PASS#:#false#:##:::#PASS#:#PASS',
} as AppointmentRepDetail;
const appointment = (given: Partial<AppointmentSummary>) => given as AppointmentSummary;

describe('The row of an appointment', () => {
  // The number of representatives picks the source: none gives an empty name although both texts
  // are filled, one uses the short text, and two use the first entry of the packed text.
  it.each([
    [[], ''],
    [[rep], 'Priya Nair'],
    [[rep, rep], 'Tomas Berg'],
  ])('names the first of %j', (repDetails, name) => {
    const repsDetailsForDisplay = 'Tomas Berg#:#url#:##:::#PASS#,#Priya Nair#:#url';
    expect(firstRep(appointment({ repDetails, repsForReportDisplay: 'Priya Nair', repsDetailsForDisplay }))).toBe(name);
  });

  it('names the companies, if there are any', () => {
    const vendorsDetailsForDisplay = 'Cobalt#:#url#:#ACT#,#Fjord#:##:#ACT';
    const two = appointment({ legalNameForReportDisplay: 'Cobalt,Fjord', vendorsDetailsForDisplay });
    expect([firstVendor(two), vendorNames(two)]).toEqual(['Cobalt', ['Cobalt', 'Fjord']]);
    expect([firstVendor(appointment({})), vendorNames(appointment({}))]).toEqual(['', []]);
  });

  // The date is repeated only if the end falls on another day, and seconds may be absent.
  it.each([
    ['2024-03-05 09:00:00', '2024-03-05 12:30:00', 'Mar 05 2024, 09:00 AM - 12:30 PM'],
    ['2024-03-05 23:45', '2024-03-06 00:15', 'Mar 05 2024, 11:45 PM - Mar 06 2024, 12:15 AM'],
  ])('shows the time from %s to %s', (start, end, shown) => {
    expect(appointmentTime(start, end)).toBe(shown);
  });
});

describe('An invited representative', () => {
  // The second case shows that an inactive `actorStatusCode` doesn't matter beside the 'ACTCR'
  // code, while the third shows that it does otherwise.
  it.each([
    [{}, true],
    [{ vcStatusCode: 'ACTCR', actorStatusCode: 'INA' }, true],
    [{ actorStatusCode: 'INA' }, false],
    [{ userStatusCode: 'INA' }, false],
    [{ repNavigation: 'false' }, false],
  ])('with %j can be opened: %s', (changes, expected) => {
    expect(isOpenable({ ...rep, ...changes })).toBe(expected);
  });

  // 'true' in the second section outweighs the PASS at the end. Otherwise the last section
  // decides: FAIL at the front with NA at the end is still a PASS. Without a usable text, the
  // status codes decide.
  it.each([
    ['PASS#:#true#:##:::#PASS', {}, 'BLOCKED'],
    ['FAIL#:#false#:##:::#NA', {}, 'PASS'],
    ['PASS#:#false#:##:::#ALERT', {}, 'ALERT'],
    ['PASS#:#false#:##:::#FAIL', {}, 'FAIL'],
    // A text without all of its sections is ignored.
    ['PASS#:#true', {}, 'PASS'],
    [undefined, { userStatusCode: 'INA' }, 'FAIL'],
  ])('with "%s" and %j is shown as %s', (complainceStatus, changes, word) => {
    expect(complianceOf({ ...rep, ...changes, complainceStatus }).word).toBe(word);
  });
});
