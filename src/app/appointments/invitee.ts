/** Somebody who is invited. */
export interface AppointmentInvitee {
  actorOid: string;
  inviteeFirstName: string;
  inviteeLastName: string;
  inviteeUserId: string;
  /** Their company. */
  legalName: string;
  /** Whether a representative's documents let them in. */
  bcDocAlertStatus?: string;
}

type Person = Partial<Record<'firstName' | 'lastName' | 'userId', string>>;

export const invitee = (
  { firstName = '', lastName = '', userId = '' }: Person,
  actorOid = '',
  legalName = '',
  bcDocAlertStatus?: string,
): AppointmentInvitee => ({
  ...{ actorOid, legalName, bcDocAlertStatus },
  inviteeFirstName: firstName,
  inviteeLastName: lastName,
  inviteeUserId: userId,
});
