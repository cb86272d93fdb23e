/*
 * Checks the request that `withoutRep` builds from a stored series, using one whose oids, times
 * and rule each need some conversion on the way.
 */
import { StoredAppointment, withoutRep } from './appointment-records';

it('takes one representative off an appointment, and changes nothing else', () => {
  const kept = {
    customerOid: 'CUS1',
    buyerOid: 'BUY2',
    departmentOid: 'DEP1',
    locationOid: 'LOC1',
    timeZone: 'TZ013',
    sendEmail: 'false',
    syncCalendar: true,
    subject: 'Trial',
    description: 'Two boxes',
    recurring: 'true',
  };
  const stored = {
    AppointmentDetails: {
      ...kept,
      startTime: '2025-01-08 14:00:00',
      endTime: '2025-01-08 15:00:00',
      invitedBuyerList: [{ buyerOid: 'BUY2' }, { buyerOid: 'BUY3' }],
      // These oids are numbers here, and texts in the report.
      invitedRepList: [{ vendorRepOid: 801 }, { vendorRepOid: 802 }, { vendorRepOid: 803 }],
    },
    RecurrenceDetails: { oid: 'RUL1', freq: 'MONTHLY', interval: 2, until: '2025-06-30 00:00:00', byMonthDay: 8 },
  } as unknown as StoredAppointment;
  // The stored series began in January, but the March occurrence is being changed. Its times must
  // replace the stored ones and also give `instanceDate`.
  const [startTime, endTime] = ['2025-03-08 14:00:00', '2025-03-08 15:00:00'];
  // The text '802' has to match the number 802. `untilStr` keeps its time of day here, and missing
  // parts of the rule become empty texts. `toEqual` ignores undefined members, so `requestOid`
  // needn't be listed.
  expect(withoutRep(stored, '802', { oid: 'APT1', startTime, endTime, actionType: 'future' })).toEqual({
    AppointmentVO: { ...kept, startTimeStr: startTime, endTimeStr: endTime, actionType: 'future', oid: 'APT1' },
    RecurrencePropertiesVO: {
      oid: 'RUL1',
      freqStr: 'MONTHLY',
      intervalStr: '2',
      untilStr: '2025-06-30 00:00:00',
      byMonthDayStr: '8',
      byDay: '',
      byDayNumberStr: '',
    },
    aptRepOids: '801,803',
    aptBuyerOids: 'BUY2,BUY3',
    instanceDate: startTime,
  });
});
