/*
 * Maps text keys to the US English wording for tier selection, billing, service packages, package
 * management and payment acknowledgements. While the module loads, contact details from the
 * environment are built into two of the acknowledgement lists, so those sentences are complete
 * from then on. Texts with {{it.field}} placeholders stay templates in the syntax that
 * fillTemplate reads, and take their values later from the object given as it: discountType
 * 'Percentage' with amount 10 gives "10% Discount", and 'Price' with 25 gives "$25 Discount". The
 * acknowledgement lists are arrays turned into JSON text, which keeps the values of the map plain
 * strings.
 */
import { environment } from '../../../../environments/environment';

/**
 * Read once at module load, so a later change to the environment object would not reach the
 * sentences below. Each value is used twice per link, as the target after mailto: or tel: and as
 * the visible text, so its format has to suit both uses. The membership and mcs lists carry these
 * links in their last sentence; the course and background check lists do not use them. A value
 * left undefined would not fail here: the template literal would print the word "undefined" in the
 * sentence and in the link.
 */
const { contactUsPhoneNumber, supportEmail } = environment;

/**
 * Keys are flat strings, not paths: pricingModel.billingInfo.couponCode is a text and also the
 * start of pricingModel.billingInfo.couponCode.info, which a nested object could not hold. In the
 * applied-coupon text the dollar sign before the placeholder is a literal character; in a backtick
 * string it would start an interpolation. The discount shown is capped at discountAmount plus
 * totalAmount: with 120 and -20 the test 120 >= 100 holds and 100 is shown, while 30 and 70 show
 * 30. fillTemplate adds with + just when both sides are numbers, so amounts passed as text, '30'
 * and '70', would join to 3070.
 */
export const pricing = {
  'pricingModel.tierSelection.selectTierPlan': 'Select Access Level',
  'pricingModel.tierSelection.currentPlan': 'Current Plan',
  'pricingModel.tierSelection.accessTo': 'Access to',
  'pricingModel.tierSelection.tierSelectionTitle': 'Annual Access Tiers',
  'pricingModel.tierSelection.tierSelectionSubTitle': "Select your company's annual health system access",
  'pricingModel.paymentSuccessInfo':
    'Your payment was received successfully and a copy of your receipt will be sent via email.',
  'pricingModel.paymentMethodTitle': 'Payment Received',
  'pricingModel.billingInfo.discountAmount':
    "{{it.discountType === 'Price' ? '$' : ''}}{{it.amount}}{{it.discountType === 'Percentage' ? '%' : ''}} Discount",
  'pricingModel.billingInfo.coupon.applied.totalAmount':
    'Discount of ${{it.discountAmount >= (it.discountAmount + it.totalAmount) ? (it.discountAmount + it.totalAmount) : it.discountAmount}} applied successfully!',
  'pricingModel.billingInfo.address1': 'Address Line 1',
  'pricingModel.billingInfo.address2': 'Address Line 2',
  'pricingModel.billingInfo.city': 'City',
  'pricingModel.billingInfo.state': 'State/Province',
  'pricingModel.billingInfo.country': 'Country',
  'pricingModel.billingInfo.postalCode': 'Zip/Postal Code',
  'pricingModel.billingInfo.email': "Card Holder's Email",
  'pricingModel.billingInfo.otherCard': 'Pay using another card',
  'pricingModel.billingInfo.error.address.required': 'Address Line 1 is required',
  'pricingModel.billingInfo.error.city.required': 'City is required',
  'pricingModel.billingInfo.error.state.required': 'State/Province is required',
  'pricingModel.billingInfo.error.country.required': 'Country is required',
  'pricingModel.billingInfo.error.postalCode.required': 'Zip/Postal Code is required.',
  'pricingModel.billingInfo.title': "{{it.cardAvailable ? 'Card Selection' : 'Billing Address'}}",
  'pricingModel.billingInfo.couponCode': 'Coupon Code',
  'pricingModel.billingInfo.corporateCard': "Pay using your company's <br>Corporate Card",
  'pricingModel.billingInfo.choosePaymentLbl': 'Choose Payment Method',
  'pricingModel.billingInfo.billingInfoLbl': 'Billing Contact Information',
  'pricingModel.billingInfo.acknowledge': 'Acknowledgements',
  'pricingModel.billingInfo.couponCode.info': 'Coupon discount will only be applicable for the Access Tier',
  'pricingModel.billingInfo.ackInfo': 'Read over and approve each acknowledgement to make payment.',
  'pricingModel.billingInfo.totalAmountDueToday': 'Total Amount Due Today',
  'pricingModel.billingInfo.includedInPlan': 'PAID',
  'pricingModel.servicePackage.header': 'Package Selection',
  'pricingModel.servicePackage.subHeader': 'Sentrova Credentialing Service Packages',
  'pricingModel.servicePackage.defaultFeaturesHeader':
    'Three unique service packages are designed to improve and optimize your credentialing experience. Purchase today and gain immediate access to these package offerings for your current membership.',
  'pricingModel.servicePackage.purchasePackageLabel': 'Purchase {{it.packageName}}',
  'pricingModel.servicePackage.continuePackageLabel': 'Continue with {{it.packageName}}',
  'pricingModel.servicePackage.selectedPackageLabel': 'Selected',
  'pricingModel.servicePackage.packageFaqsTitle': 'Package FAQs',
  'pricingModel.servicePackage.viewMoreCoursesLbl': 'View More Courses',
  'pricingModel.servicePackage.contractLevelPlanText':
    "This service package is included in your company's corporate plan.",
  'pricingModel.servicePackage.contractLevelOverageExceedsText':
    "Overage limit exceeded in your company's corporate plan.",
  'pricingModel.packageBuyOut.doNotShowAgain': 'Do not show this page again',
  'pricingModel.packageBuyOut.continueWithGoldAlertMsg':
    'Are you sure you want to proceed with the {{it.packageName}} package? If you change your mind later and would like to upgrade your package, you can do so at any time from the Package Management page in your profile.',
  'pricingModel.termsOfUse.title': 'Sentrova Service Package Terms',
  'pricingModel.termsOfUse.agreeContinueLbl': 'Agree and Continue',
  'pricingModel.myCredentialingService.paymentSuccessInfo':
    'Your payment was received successfully. A copy of your receipt and onboarding confirmation for Vu Dirodevarezir Ududodi will be sent via email shortly.',

  'pricing.supportTicketInfo':
    "Your registration indicates a corporate contract is required in order to proceed. Please contact your company's credentialing administrator for more information.",
  'pricing.selectedPlanNoLongerAvailableInfo':
    'The plan you selected is no longer available for your company. Someone in your company has caused a change to your available plans since the time of your selection. Please go back and select another plan.',
  'pricing.welcome.title.appName': 'Talmor Sentrova',
  'pricing.welcome.title.one': 'Welcome to Talmor Sentrova Credentialing',
  'pricing.welcome.title.two': 'Complete your annual membership today.',
  'pricing.welcome.title.learnMore': 'Learn More',

  'tierPlans.healthSystems': 'Health Systems',
  'tierPlans.unlimited': 'unlimited access',
  'tierPlans.recommended': 'recommended',

  'tierSelection.yearly': 'yearly',

  'package.servicePackageTerms.label': 'Service Package Terms',
  'package.specialDeal.label': 'Special Deal!',
  'package.specialDeal.info':
    "Buy today and we'll give you the Diamond package in your next membership year for no additional cost!",

  'packageManagement.title': 'Package Management',
  'packageManagement.label.currentPackage': 'Current Package',
  'packageManagement.label.upgradePackage': 'Upgrade Package',

  'whats.next.label': "What's Next?",

  // One sentence for each acknowledgement. The payment page parses the list.
  membership_package_acknowledgements: JSON.stringify([
    'I understand that my credit card will be charged for credentialing and monitoring service as well as my chosen service package for the length of my current membership. I further understand this payment is to Sentrova, Inc. This service begins upon submission of this payment and refunds will not be issued.',
    'I understand that my credentialing membership and service package fee may change from year to year as additional criteria for screening and credentialing are required and additional information sources are used.',
    'I understand that my registration may be automatically renewed at the end of the term if this business relationship persists, and that my card will be charged accordingly for the renewal credentialing fee as defined at that time.',
    `I understand I will be notified by email at the address I provided during registration before my credit card is charged the renewal credentialing fee; and that I may opt out at that time by following the instructions in that email. If I want to opt out before receiving that email, then I must email <a href='mailto:${supportEmail}'>${supportEmail}</a>, call <a href='tel:${contactUsPhoneNumber}'>${contactUsPhoneNumber}</a>, or unenroll via my online account.`,
  ]),
  mcs_package_acknowledgements: JSON.stringify([
    'I understand that my credit card will be charged for Vu Dirodevarezir Ududodi for length of one year. I further understand this payment is to Sentrova, Inc. This service begins upon submission of this payment and refunds will not be issued.',
    'I understand that Vu Dirodevarezir Ududodi fee may change from year to year, I understand that my registration may be automatically renewed at the end of the term if this business relationship persists, and that my card will be charged accordingly for the renewal fee as defined at that time.',
    `I understand I will be notified by email at the address I provided during registration before my credit card is charged the renewal fee; and that I may opt out at that time by following the instructions in that email. If I want to opt out before receiving that email, then I must email <a href='mailto:${supportEmail}'>${supportEmail}</a>, call <a href='tel:${contactUsPhoneNumber}'>${contactUsPhoneNumber}</a>, or unenroll via my online account.`,
  ]),
  extras_course_purchase_acknowledgements: JSON.stringify([
    'I understand that my credit card will be charged for the per-course fee. I further understand this payment is to Sentrova, Inc. Access to the course begins upon submission of this payment and refunds will not be issued.',
  ]),
  bgo_cbc_purchase_acknowledgement: JSON.stringify([
    'I understand that my credit card will be charged for a one-time Background Check. I further understand this payment is to Sentrova, Inc. This service begins upon submission of this payment and refunds will not be issued.',
  ]),
};
