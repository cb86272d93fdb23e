/*
 * Runs a table of validation answers through three functions: `mismatch` for the wording,
 * `needsUpdate` for the decision and `changeEvent` for the request body. Each row pairs an answer
 * and a profile with the missing part and the fields the update must add.
 */
import { UserProfile } from '../../core/profile/user-profile';
import { changeEvent, mismatch, needsUpdate, RtcPrevalidationRequest, RtcPrevalidationResponse } from './registration';

const request: RtcPrevalidationRequest = {
  origin: 'MOBILE_PLAN_A_VISIT',
  userOid: 'REP1001',
  emailId: 'jordan',
  proposedTime: '2024/03/05 14:07:00',
  locationOid: 'LOC1',
  departmentOid: 'DEP1',
};
const location = { locationOid: 'LOC1' };
const department = { departmentOid: 'DEP1' };
const onsiteRep = { onsiteRep: true };
const complete = { registeredLocation: true, registeredDepartment: true };
const onsite = { enableOnsiteRepRTC: true };

// The last column is undefined where no update is needed. The last two rows show that wording and
// decision are independent: nothing is missing but on-site still has to be added, or both are
// missing while registration isn't required.
it.each<[string, Partial<RtcPrevalidationResponse>, Partial<UserProfile>, string, object | undefined]>([
  ['both', complete, {}, '', undefined],
  ['nothing', {}, {}, 'location and department', { ...location, ...department }],
  ['the location', { registeredLocation: true }, {}, 'department', department],
  ['the department', { registeredDepartment: true }, {}, 'location', location],
  ['both, not on-site', { ...complete, onsiteRep: false }, onsite, '', onsiteRep],
  ['both, on-site', { ...complete, onsiteRep: true }, onsite, '', undefined],
  ['nothing, where registration is not required', { rtcEnabled: false }, onsite, 'location and department', undefined],
])('a representative who is registered for %s only needs the rest', (_, answer, profile, missing, added) => {
  const registration = { repOid: 'VR1', ...answer };
  expect(mismatch(registration)).toBe(missing);
  expect(needsUpdate(registration, profile)).toBe(!!added);
  if (!added) return;
  // The round trip through JSON drops undefined members, so the comparison covers just what would
  // be sent.
  const sent: unknown = JSON.parse(JSON.stringify(changeEvent(request, 'CUS1', registration, profile)));
  expect(sent).toEqual({ origin: 'MOBILE_PLAN_A_VISIT', userOid: 'REP1001', customerOid: 'CUS1', ...added });
});
