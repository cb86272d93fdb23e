import { Service } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { UserProfile } from '../core/profile/user-profile';
import { RegistrationStatus } from './registration-status';
import { TrainingCourse } from './training-course';

/** The package that the user has chosen, on its way to checkout. */
export interface UserBuyoutsReference {
  userSubscribed: boolean | null;
  tosSignedBy: boolean | null;
  donotShow: boolean;
  selectedPackageOid: string;
  contractOid: string | null;
  contractPlanOid: string | null;
}

/** What the purchase of a criminal background check takes along. */
export interface CbcAddonAttributes {
  type: 'CBC';
  userOid?: string;
  /** Empty before the first purchase. */
  status?: string;
  /** The state of residence as something that can be bought. */
  sorAttributeOid?: string;
  /** The states of employment and of residence, as the partner knows them. */
  sopRefId: string;
  sorRefId: string;
  intlRep?: boolean;
}

/** Where a representative's registration or purchase stands, for all the screens that it leads through. */
@Service()
export class PricingService {
  /** Which flow this is, for analytics. */
  readonly fbaCategory$ = new BehaviorSubject<string | null>(null);
  /** Where it began, which decides where it leads back to. */
  readonly whereRouterFrom$ = new BehaviorSubject<string | null>(null);

  readonly selectIDNs$ = new BehaviorSubject<readonly string[]>([]);
  readonly registrationStatus$ = new BehaviorSubject<RegistrationStatus | null>(null);
  readonly selectedUserProfile$ = new BehaviorSubject<Partial<UserProfile> | null>(null);
  readonly isFromFabAddAccount$ = new BehaviorSubject(false);
  readonly accountCount$ = new BehaviorSubject(0);
  readonly isNonTraditionalUser$ = new BehaviorSubject(false);
  readonly nonTraditionalCouponId$ = new BehaviorSubject<string | null>(null);

  readonly addOnSelectedId$ = new BehaviorSubject('');
  readonly selectedPackageOid$ = new BehaviorSubject('');
  readonly userBuyoutsReference$ = new BehaviorSubject<UserBuyoutsReference | null>({
    userSubscribed: null,
    tosSignedBy: null,
    donotShow: false,
    selectedPackageOid: '',
    contractOid: null,
    contractPlanOid: null,
  });
  readonly prepaidContractForceST$ = new BehaviorSubject(false);
  readonly restrictServicePackagesRoute$ = new BehaviorSubject(false);
  readonly restrictPackageBuyoutPage$ = new BehaviorSubject(false);
  readonly attentionMessage$ = new BehaviorSubject<string | null>(null);

  /** The course being bought or launched. */
  selectedCourse: TrainingCourse | null = null;
  selectedCbcAddonAttributes: CbcAddonAttributes | undefined;
  /** A modal over the screen that began the registration; it closes when the next screen opens. */
  modalViewController: { dismiss(): Promise<unknown> } | undefined;

  get fbaCategory(): string | null {
    return this.fbaCategory$.value;
  }
}
