import { HttpParams } from '@angular/common/http';
import { environment } from '../../../environments/environment';
import { UserProfile } from '../profile/user-profile';

/** An event as it is sent, both by request and by the tracker. */
export interface WebReport {
  category: string;
  action: string;
  /** Pieces "name:value", joined by "#". */
  label: string;
  value: number;
  unpaidWelcomeLanding: boolean;
  paymentPaid: boolean;
  /** Whether the event goes to the property of the web sign-up instead of the dashboard's. */
  registration: boolean;
  profile: Partial<UserProfile>;
}

/** Values missing in the profile are sent as "NA". */
const text = (value: string | boolean | null | undefined) => String(value ?? 'NA');

/** Adds what the profile says about the user to the caller's label, but no id that the label has already. */
export function labelWithUser(label: string, profile: Partial<UserProfile>): string {
  const { userId, oid: userOid, fein, vendorOid } = profile;
  if (typeof profile.migratedUser === 'boolean') label = `migratedUser:${profile.migratedUser}#${label}`;
  for (const [name, value] of Object.entries({ userId, userOid, fein, vendorOid })) {
    if (!label.includes(`${name}:`)) label = `${name}:${text(value)}#${label}`;
  }
  const program = `paidUser:${text(profile.paidUser)}#enableProgramChange:${text(profile.enableProgramChange)}`;
  return `prepaidSupplier:${text(profile.prepaidSupplier)}#${label}#${program}#device:mobile`;
}

/** The user's ids by parameter name, in the order of the tracker's custom dimensions. */
export function userDimensions({ category, registration, profile }: WebReport): [string, string][] {
  const { oid, userId, vendorOid, fein } = profile;
  const dimensions =
    registration && category === 'VIRUD_EZORUZ_New_Registration_Flow'
      ? { FEIN: fein, EmailID: userId }
      : { RepOID: oid, EmailID: userId, VendorOID: vendorOid, FEIN: fein };
  return Object.entries(dimensions).map(([name, value]) => [name, text(value)]);
}

/** The report as hits of the Google Analytics 4 measurement protocol, in the order to send them. */
export function hits(report: WebReport): { query: HttpParams; body: HttpParams | null }[] {
  const { category, label, value, registration, profile } = report;
  const page = `mobile/GA/${category}`;
  const query = (more: Record<string, string | number>) =>
    new HttpParams({
      fromObject: {
        tid: registration ? environment.reguiGA4TrackerId : environment.vdbGA4TrackerId,
        cid: 1 + Math.floor(Math.random() * 1e9),
        dl: page,
        dr: 'sentrovaMobileApp',
        dt: page,
        uid: text(profile.userId),
        ...more,
      },
    });
  const engagement = { 'ep.event_category': 'User', 'ep.event_label': label, 'epn.value': value };
  return [
    { query: query({ en: 'user_engagement', ...engagement }), body: null },
    { query: query({ en: 'page_view' }), body: null },
    { query: query({}), body: eventForm(report) },
  ];
}

function eventForm(report: WebReport): HttpParams {
  const { category, action, label, value } = report;
  let form = new HttpParams({
    fromObject: {
      en: category,
      'ep.event_category': category,
      'ep.event_action': action,
      'ep.event_label': label,
      'epn.value': value,
      _ee: 1,
      seg: 0,
    },
  });
  // Appended, not set, because a label may contain a name twice.
  for (const [name, told] of [...labelPieces(label), ...userDimensions(report)]) form = form.append(`ep.${name}`, told);
  if (report.paymentPaid) form = form.append('epn.Payment_Success', 1);
  if (report.unpaidWelcomeLanding) form = form.append('epn.Unpaid_User_Landing', 1);
  return form;
}

function labelPieces(label: string): [string, string][] {
  return label.split('#').flatMap((piece): [string, string][] => {
    const [name, value] = piece.split(':');
    return name && value ? [[name, value.trim()]] : [];
  });
}
