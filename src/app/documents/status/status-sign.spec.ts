/*
 * Checks which sign `statusSign` gives for a record, above all when a renewal takes precedence
 * over the record's own status.
 */
import { WithDocStatus } from '../requirement';
import { statusSign } from './status-sign';

describe('the sign of a status', () => {
  // An empty or null renewal leaves "Expiring" with its own icon, but a "Verified" renewal gives
  // no sign at all. Keys are case-sensitive, so "missing" is unknown.
  it.each<[WithDocStatus, object | undefined]>([
    [{ docStatus: 'Missing' }, { icon: 'alert-circle-outline', color: 'talmor-red', tooltip: 'Missing' }],
    [
      { docStatus: 'Missing', inGracePeriod: true },
      { color: 'talmor-orange', tooltip: 'Missing' },
    ],
    [{ docStatus: 'Expiring', renewalDocSummary: '' }, { icon: 'alarm-outline' }],
    [{ docStatus: 'Expiring', renewalDocSummary: null }, { icon: 'alarm-outline' }],
    [
      { docStatus: 'Expiring', renewalDocSummary: { docStatus: 'Unverified' } },
      { image: expect.stringContaining('unverified') as string },
    ],
    [{ docStatus: 'Expiring', renewalDocSummary: { docStatus: 'Verified' } }, undefined],
    [{ docStatus: 'missing' }, undefined],
    [{}, undefined],
  ])('of %j', (record, sign) => {
    // Compares only the properties that a case lists, so most cases can leave some out.
    if (sign) expect(statusSign(record)).toMatchObject(sign);
    else expect(statusSign(record)).toBeUndefined();
  });
});
