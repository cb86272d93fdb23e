/** The signed-in user as the server describes them, with a few members that the app adds. */
export interface UserProfile {
  /** The login e-mail. */
  userId: string;
  oid: string;
  firstName: string;
  lastName: string;
  /** "VREP" is a supplier's representative, "BUYR" hospital staff. */
  actorType: 'VREP' | 'BUYR';
  vendorOid: string;
  fein: string;
  buyerOid: string;
  enableProgramChange: boolean;
  prepaidSupplier: boolean;
  migratedUser: boolean;
}
