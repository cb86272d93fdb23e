/** A request to price, check or change an order. */
export interface PriceOrderRequest {
  /** The id of the order, once it exists. */
  id?: string;
  userOid?: string;
  vendorOid?: string;
  tierPlanId?: string;
  /** The health systems to register with. To check an order, they are joined into one text. */
  selectedIdns?: readonly string[];
  couponId?: string;
  /** Only to change an order: whether to apply the coupon. */
  applyCoupon?: boolean;
  /** Whether a discounted membership becomes a full one. */
  traditionalConversion?: boolean;
  packageOids?: readonly string[];
  featureOid?: string;
  type?: 'addon';
  attributeOid?: string;
  preOrder?: false;
  confirmedPreorder?: boolean;
  status?: 'Purchased';
  source?: string;
  stateOfResidenceRefId?: number;
  stateOfPositionRefId?: number;
}

/** One line of an order. */
export interface OrderItem {
  oid: string;
  type: 'tierplan' | 'package' | 'addon';
  /** The id of the tier plan, package or add-on. */
  itemId: string;
  itemName: string;
  /** Null if the server has only the total. */
  price: number | null;
  /** The discount in US dollars. */
  discountPrice?: number;
  /** The amount that is charged. */
  totalPrice: number;
  discountValue?: number;
  discountUnit?: 'Price' | 'Percentage';
  /** The kind of change to a package. */
  action?: string;
  status?: string;
  attributeOid?: string;
  attributeName?: string;
  attributePrice?: number;
}

export interface CouponDetails {
  id?: string;
  code: string;
  providerOid?: string;
  discountType: 'Price' | 'Percentage';
  discountValue: number;
}

/** An order as the back end has priced it. */
export interface PriceOrderResponse {
  oid: string;
  /** "purchased" once it is bought. */
  status?: string;
  /** What the order needs next: "Payment", "Package" or "Refund". */
  action?: string;
  /** A message that the user has to read before going on. It may contain HTML. */
  attention?: string;
  totalPrice?: number;
  totalAmount?: number;
  couponDetails?: CouponDetails;
  orderItems?: readonly OrderItem[];
  tierCode?: string;
  userType?: string;
  selectedIdns?: readonly string[];
  /** Whether the package has a slot left for the add-on. */
  availingSlot?: boolean;
  parentPlanOid?: string;
}

export interface CheckoutOrderRequest {
  id: string;
  userOid?: string;
  vendorOid?: string;
  source: string;
  tierPlanCode?: string;
  /** The card to charge. Undefined if nothing is charged. */
  cardProfileOid?: string;
  /** Whether the buyer doesn't want to be offered packages again. */
  confirmedPreorder?: boolean;

  // The second version also does what the app has to do itself after the first one.
  subscriptionMode?: SubscriptionItem['subscriptionMode'];
  parentOid?: string;
  stateOfResidenceRefId?: number;
  stateOfPositionRefId?: number;
  availingSlot?: boolean;
  parentPlanOid?: string;
  tosSignedBy?: 'true';
  subscriptionAcknowledged?: boolean;
}

/** The billing contact of the card that pays. */
export interface BillingInfo {
  address1: string;
  address2: string;
  city: string;
  state: string;
  country: string;
  postalCode: string;
  email: string;
}

/** What the user takes along to the payment. */
export interface CheckoutDetails {
  couponDetails?: CouponDetails;
  amount?: number;
  billingInfo: Partial<BillingInfo>;
}

/** A purchased item, for the representative's subscriptions. */
export interface SubscriptionItem {
  subscriptionPlan: OrderItem['type'];
  subscriptionMode?: 'individual' | 'contract';
  /** The id of the payer: the representative or the company's contract. */
  parentOid?: string;
  vendorOid?: string;
  planOid: string;
  paidTierPlanCode?: string;
  couponCode?: string;
  discountAmount?: number;
  paidAmount: number;
  userOid?: string;
  action?: string;
  tosSignedBy?: 'true';
  subscriptionAcknowledged?: boolean;
}

/** Refunds money from the representative's most recent payment. */
export interface RefundRequest {
  /** The id of that payment. */
  id: string;
  amount: number;
  discountAmount: number;
  transType: 'R';
  orderID: 'Setrova';
  notes: 'Auto Refund';
  userOid?: string;
  vendorOid?: string;
  fein?: string;
  couponCode: string;
  couponId: string;
  requestSource: 'Auto-Refund';
}

/** Asks support to help a company whose contract has exceeded its limit. */
export interface SupportTicketRequest {
  type: 'RSP';
  subType: 'Upgrade';
  requestOrigin: string;
  requestDetails: string;
  fein?: string;
  organizationName?: string;
}

/** Registers a representative with health systems. */
export interface SaveVendorRepRequest {
  vendorOid?: string;
  userOid?: string;
  customerOids: readonly string[];
  /** Spelled as the back end expects it. */
  nonTraditonal?: boolean;
}

/** Records what the representative of a prepaid company has registered for. */
export interface SaveUserDetailsRequest {
  prepaidSupplier: true;
  userOid?: string;
  vendorOid?: string;
  paidAmount: number;
  couponCode: string;
  paidTierPlanCode: string;
  discountAmount: number;
}

export interface CouponRedemption {
  vendorOid?: string;
  couponId: string;
  fein?: string;
  userOid: string;
}

/** A country or a state. */
export interface LookupEntry {
  code: string;
  description: string;
  seq?: number;
  /** For a state, the code of its country. */
  parentOid?: string;
}

export interface CountryStateLookup {
  COUNTRY: readonly LookupEntry[];
  STATE: readonly LookupEntry[];
}

export interface PaymentTransaction {
  oid: string;
  /** In US dollars. */
  amount?: number;
}

export interface StatusRequest {
  userOid?: string;
  /** The health systems, joined by commas. */
  selectedIdns: string;
  vendorOid?: string;
}
