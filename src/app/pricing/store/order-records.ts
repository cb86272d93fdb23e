/** What an order is to hold, for the back end to price, check or change. */
export interface PriceOrderRequest {
  /** Of the order, once there is one. */
  id?: string;
  userOid?: string;
  vendorOid?: string;
  tierPlanId?: string;
  /** The health systems to register with. When an order is checked, one text that joins them all. */
  selectedIdns?: readonly string[];
  couponId?: string;
  /** Only for a change: with the coupon, or without any. */
  applyCoupon?: boolean;
  /** From the discounted membership to the full one. */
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
  /** Of the tier plan, package or add-on. */
  itemId: string;
  itemName: string;
  price: number;
  /** What is taken off, in US dollars. */
  discountPrice?: number;
  /** What is charged. */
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
  /** What it needs next: "Payment", "Package" or "Refund". */
  action?: string;
  /** What the user has to know before they go on; may hold markup. */
  attention?: string;
  totalPrice?: number;
  totalAmount?: number;
  couponDetails?: CouponDetails;
  orderItems?: readonly OrderItem[];
  tierCode?: string;
  userType?: string;
  selectedIdns?: readonly string[];
  /** The package has a slot left for the add-on. */
  availingSlot?: boolean;
  parentPlanOid?: string;
}

export interface CheckoutOrderRequest {
  id: string;
  userOid?: string;
  vendorOid?: string;
  source: string;
  tierPlanCode?: string;
  /** The card that pays; none when nothing is charged. */
  cardProfileOid?: string;
  confirmedPreorder?: boolean;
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

/** With what the user goes on to the payment. */
export interface CheckoutDetails {
  couponDetails?: CouponDetails;
  amount?: number;
  billingInfo: Partial<BillingInfo>;
}

/** What was bought, for the representative's subscriptions. */
export interface SubscriptionItem {
  subscriptionPlan: OrderItem['type'];
  subscriptionMode?: 'individual' | 'contract';
  /** Who pays: the representative, or the company's contract. */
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

/** Money back for the representative's most recent payment. */
export interface RefundRequest {
  /** Of that payment. */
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

/** For a company whose contract has run over its limit. */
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

/** Tells what a prepaid company's representative has registered for. */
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

/** A country, or a state of one. */
export interface LookupEntry {
  code: string;
  description: string;
  seq?: number;
  /** The code of a state's country. */
  parentOid?: string;
}

export interface CountryStateLookup {
  COUNTRY: readonly LookupEntry[];
  STATE: readonly LookupEntry[];
}

export interface PaymentTransaction {
  oid: string;
}

export interface StatusRequest {
  userOid?: string;
  /** The health systems, joined by commas. */
  selectedIdns: string;
  vendorOid?: string;
}
