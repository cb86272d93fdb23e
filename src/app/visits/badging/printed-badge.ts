import { BadgingEventRecord } from '../../badging/printed-badges';
import { badgingDateAndTime } from '../../core/time/date-formats';

/** When the badge was printed, or when its holder signed in. The label is a text key. */
export function badgeTime({ type, dateOfPrinting = '', signedInOnLocal = '' }: BadgingEventRecord) {
  return type === 'SignIn'
    ? { label: 'repDetails.label.datePrinted', time: badgingDateAndTime(dateOfPrinting) }
    : { label: 'badging.label.signInDate', time: badgingDateAndTime(signedInOnLocal) };
}

/** A rejected badge can't be signed out. */
export const canSignOut = ({ type, badgePrintStatusCode }: BadgingEventRecord): boolean =>
  type === 'SignOut' && badgePrintStatusCode !== 'BREJT';

/** The other details of a badge, in groups. The labels are text keys. */
export function badgeFacts(badge: BadgingEventRecord): { label: string; value: string }[][] {
  const { entryLocationName, poeName, personVisiting, purposeOfVisit, message } = badge;
  const known = (label: string, value: string | null | undefined) => (value ? [{ label, value }] : []);
  return [
    [
      { label: 'badging.label.entryLocation', value: entryLocationName ?? '' },
      ...known('badging.label.entryPoint', poeName),
    ],
    [...known('badging.label.contact', personVisiting), ...known('badging.label.reason', purposeOfVisit)],
    known('badging.label.message', message),
  ].filter((group) => group.length);
}
