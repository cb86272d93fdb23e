import { AddonSubscription } from '../../session/purchase/addon-subscriptions';
import { CbcAddonAttributes } from '../../session/purchase/pricing.service';

/** A state of the US, or "International". */
export interface StateAttribute {
  /** The id under which the state is bought, because some states charge for their data. */
  oid: string;
  /** The partner's id of the state. */
  refId: string;
  name: string;
}

/** What follows the questions before a background check, unless the user cancels them. */
export type CbcConfirmation =
  | { refresh: true; status: string }
  | { invokeSaveOrder: true; selectedCbcAddonAttributes: CbcAddonAttributes }
  | { continueBillingNavigation: true; selectedCbcAddonAttributes: CbcAddonAttributes };

/** The parts of the subscription that decide whether the user has to pay. */
export type KnownOfCheck = Pick<AddonSubscription, 'attributeVersions' | 'bgoCbcSlotAvailability'>;

/** Finds the state of an earlier registration, whose id may be a number. */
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
