import { AddonSubscription } from '../../session/purchase/addon-subscriptions';
import { CbcAddonAttributes } from '../../session/purchase/pricing.service';

/** A state of the US, or "International". */
export interface StateAttribute {
  /** The state as something that can be bought: some charge for their data. */
  oid: string;
  /** The partner's id of it. */
  refId: string;
  name: string;
}

/** How the user has left the questions before a background check; without an answer nothing follows. */
export type CbcConfirmation =
  | { refresh: true; status: string }
  | { invokeSaveOrder: true; selectedCbcAddonAttributes: CbcAddonAttributes }
  | { continueBillingNavigation: true; selectedCbcAddonAttributes: CbcAddonAttributes };

/** What the subscription says about the states, and who pays. */
export type KnownOfCheck = Pick<AddonSubscription, 'attributeVersions' | 'bgoCbcSlotAvailability'>;

/** The state of an earlier registration. Its id may have come as a number. */
export function stateOf(states: readonly StateAttribute[], refId?: string | number): StateAttribute | undefined {
  return states.find((state) => String(state.refId) === String(refId ?? ''));
}

/** A package may include the check, but not for residents of every state. */
export function confirmationOf(
  attributes: CbcAddonAttributes,
  { attributeVersions, bgoCbcSlotAvailability }: KnownOfCheck,
  isInPackage: boolean,
): CbcConfirmation {
  const hasToPay = attributeVersions?.some(({ attributeOid }) => attributeOid === attributes.sorAttributeOid);
  return isInPackage && bgoCbcSlotAvailability && !hasToPay
    ? { invokeSaveOrder: true, selectedCbcAddonAttributes: attributes }
    : { continueBillingNavigation: true, selectedCbcAddonAttributes: attributes };
}
