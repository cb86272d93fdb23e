/**
 * Describes a person who can be invited, and builds such a record from separate parts: missing
 * names, oid or company become empty texts, while a missing document status stays undefined.
 */
export interface AppointmentInvitee {
  actorOid: string;
  inviteeFirstName: string;
  inviteeLastName: string;
  inviteeUserId: string;
  /** The invitee's company. */
  legalName: string;
  /** The status of a representative's documents. */
  bcDocAlertStatus?: string;
}

type Person = Partial<Record<'firstName' | 'lastName' | 'userId', string>>;

export const invitee = (
  { firstName = '', lastName = '', userId = '' }: Person,
  actorOid = '',
  legalName = '',
  bcDocAlertStatus?: string,
): AppointmentInvitee => ({
  actorOid,
  legalName,
  bcDocAlertStatus,
  inviteeFirstName: firstName,
  inviteeLastName: lastName,
  inviteeUserId: userId,
});
