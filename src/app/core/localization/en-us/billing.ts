/*
 * Supplies the English texts for saved cards, receipts, membership and the company's plan, for
 * en-us-features to merge with the other areas. Two kinds of gaps occur in them. Contact details
 * come from the environment and are filled in when the module is loaded, while {{it.…}}
 * placeholders stay in the text until a screen supplies its values. Someone who edits a text has
 * to keep the two apart, as they are written and filled differently.
 */
import { environment } from '../../../../environments/environment';

/**
 * Both values go into two texts, the one about the missing permission for a corporate card and the
 * one about the missing permission to change the plan. Those texts are template literals, with
 * backticks; in ordinary quotes, the ${…} would be shown to the user as it stands. As the values
 * are read once, a later change to the environment object wouldn't reach the texts.
 */
const { contactUsPhoneNumber, supportEmail } = environment;

/**
 * Keys are flat strings whose dots have no meaning to the merge. Those without a prefix, such as
 * approved or completed, are the likeliest to clash with another area, where the later area would
 * win. Names after "it." must match the values that the screen passes: with currentPlan 'Gold' and
 * requestedPlan 'Silver', selectIdns.info.one reads "Downgrade request from Gold to Silver." The
 * text selectIdns.info.two begins with a space, which separates it from a sentence before it, so
 * don't trim it. Texts that contain <br> or <b> need to be shown as HTML.
 */
export const billing = {
  'savedCards.label.title': 'Saved Cards',
  'savedCards.label.cardExpires': 'Card Expires',
  'savedCards.label.cardExpired': 'Expired',
  'savedCards.label.expiringSoon': 'Expiring Soon',
  'savedCards.label.nameOnCard': 'Name on card',
  'savedCards.label.billingAddress': 'Billing Address',
  'savedCards.label.noCardAvailable': "Select 'Add Card' to input your credit card details.",

  'savedCard.label.cardProfileUpdated': 'Card Profile Updated!',
  'savedCard.label.cardProfileUpdatedSuccessMessage': 'Your credit card has been updated successfully.',
  'savedCard.label.infoMessage1':
    "Company administrators may add a corporate credit card to be used as payment for their employee's Sentrova Credentialing transactions.",
  'savedCard.label.infoMessage2':
    'When a corporate card exists it is still recommended that company employees configure a personal credit card, as well as a secondary personal credit card, to be used in the event of credit card transaction failure.',
  'savedCard.label.removeCardHeader': 'Remove Card',
  'savedCard.label.removeCardMessage': 'Are you sure you want to remove this card?',
  'savedCard.label.changeCardType': 'Change Card Type',
  'savedCard.label.changeCardTypeMessageForAdmin':
    'Would you like to set this credit card as your Personal Primary payment method?',
  'savedCard.label.changeCardTypeMessageForUser':
    'Would you like to set this credit card as your Primary payment method?',
  'savedCard.label.setAsPersonalPrimaryCard': 'Set as Personal Primary Card',
  'savedCard.label.setAsPrimaryCard': 'Set as Primary Card',
  'savedCard.label.editCardDetails': 'Edit Card Details',
  'savedCard.label.remove': 'Remove',
  'savedCard.label.editCardDetailsMessage': 'Do you want to edit card details?',

  'addCard.label.title': 'Add Card',
  'addCard.label.editBillingAddress': 'Edit Billing Address',
  'addCard.label.addCardInfoMsgAdmin':
    'Please input your credit card details below. As an admin user for your company you may choose to setup a corporate credit card to be used for all employee Sentrova Credentialing charges.',
  'addCard.label.addCardInfoMsgUser':
    'Your company has configured a corporate card for your payments in Sentrova Credentialing. You may add an additional credit card below in the event that the corporate payment method fails.',
  'addCard.label.sameAsExistingAddress': 'Same as the existing billing address',
  'addCard.label.corporateBillingAddress': '(Corporate Billing Address)',
  'addCard.label.personalPrimaryBillingAddress': '(Personal Primary Billing Address)',
  'addCard.label.primaryBillingAddress': '(Primary Billing Address)',
  'addCard.label.cardProfileSaved': 'Card Profile Saved!',
  'addCard.label.cardProfileSavedSuccessMessage': 'Your credit card has been saved successfully.',
  'addCard.label.cardProfileSaveFailed': 'Card Profile Save Failed!',
  'addCard.label.cardTypePersonal': 'Personal',
  'addCard.label.cardTypeCorporate': 'Corporate',
  'addCard.label.creditCardBillingAddress': 'Credit Card Billing Address',
  'addCard.label.creditCardBillingAddressMsg': 'Your credit card billing address has been updated successfully.',
  'addCard.label.existingCorporateCardReplaceConfirmationMessage':
    "The existing corporate card will be replaced. Click 'Ok' to confirm.",
  'addCard.label.enableProgramChangeRoleNotExistsInfo': `You do not have permission to enter a corporate card. To gain permission please reach out to us via chat, email (${supportEmail}) or call ${contactUsPhoneNumber}.`,
  'addCard.errormessage.billingAddressRequired': 'Billing Address is Required',
  'addCard.errormessage.inValidBillingAddress': 'Invalid Billing Address',
  'addCard.errormessage.billingCityRequired': 'Billing City is Required',
  'addCard.errormessage.inValidBillingCity': 'Invalid Billing City',
  'addCard.errormessage.zipCodeRequired': 'Zip Code is Required',
  'addCard.errormessage.inValidZipCode': 'Invalid Zip Code',

  'membership.title': 'Membership',
  'paymentMethod.title': 'Payment Method',

  'paymentReceipts.title': 'Payment Receipts',
  'paymentReceipts.sendReceipt.message': 'Receipt Email sent successfully.',
  'paymentReceipts.filter.option.orderType': 'Order Type',
  'paymentReceipts.filter.option.cardType': 'Card Type',
  'paymentReceipts.filter.option.dateType': 'Date Range',
  'paymentReceipts.filter.dateRangeContent': 'Select a date range to view your Payment receipts.',
  'paymentReceipts.filter.title': 'Advanced Filter Options',
  'paymentReceipts.filter.option.clearFilter': 'Clear Filter',
  'paymentReceipts.filter.option.editFilter': 'Edit Filter',
  'paymentReceipts.filter.titleLbl': 'Filter Options',

  'tierManagement.card.title': 'Tier Management',
  'tierManagement.card.companyPlan': 'Company Plan',
  'tierManagement.card.changePlan': 'Change Plan',
  'tierManagement.card.viewRequest': 'View Request',
  'tierManagement.card.repsCount': 'Paid Rep Count',
  'tierManagement.card.prepaidRepCount': 'Rep Count',
  'tierManagement.card.healthSystemCount': 'Health System Count',
  'tierManagement.card.rolePermissionAlert': `It looks like you do not have permission in our system to change your company plan. If you need to update these permissions, please reach out to us via chat, email (${supportEmail}) or call ${contactUsPhoneNumber}.`,
  'tierManagement.card.pageInfo':
    'This page details the current plan for your entire company under this FEIN. The company plan must have room for all reps and their health system relationships.',
  'tierManagement.selectIdns.info.one': 'Downgrade request from {{it.currentPlan}} to {{it.requestedPlan}}.',
  'tierManagement.selectIdns.info.two':
    ' {{it.requestedTierName}} has a maximum of {{it.allowedMaxIdn}} unique health system relationships for your entire company/FEIN. As a reminder, reps within your FEIN who have relationships with those removed health systems wil be cut off from business activities and their fulfilled requirements will be deleted. We recommend deleting enough health system relationships to avoid your company quickly crossing the threshold of a higher tier and subsequently requiring incremental payments. Refunds will not be processed as a result of this downgrade.',
  'tierManagement.selectIdns.eliminated.info': 'At least {{it.eliminatedCount}} Health Systems must be removed',
  'tierManagement.selectIdns.eliminated.table.title': '{{it.eliminatedCount}} Health System(s) Selected',
  'tierManagement.selectIdns.eliminated.table.noDataFoundInfo': 'No Health Systems Selected',
  'tierManagement.selectIdns.eliminated.healthSystemSelected': 'Health System(s) Selected',
  'tierManagement.selectIdns.total.relationship': 'New total health system relationships:',
  'tierManagement.selectIdns.idnSelectionInfo': '{{it.requestedTierName}} maximum health system relationships allowed:',
  'tierManagement.tierPlans.title': 'Select the eligible plan',
  'tierManagement.tierPlans.downgradeBtn': 'Request Downgrade',
  'tierManagement.tierPlans.upgradeBtn': 'Request Upgrade',
  'tierManagement.tierPlans.noPlans': 'No Plans are Available',
  'tierManagement.tierPlans.downgradeInfo':
    "Downgrading the company's plan impacts all reps within the company and their health system relationships. It may be necessary to remove health system relationships in order to downgrade to a lesser plan. Reps within your FEIN who have relationships with those removed health systems will be cut off from business activities and their fulfilled requirements will be deleted.<br/> <br/>Would you like to continue?",
  'tierManagement.tierPlans.upgradeInfo':
    "Upgrading the company's plan allows more health system relationships for all reps within the company. Additional payment may be required.<br/> <br/>Would you like to continue?",
  'tierManagement.tierPlans.downgradeSuccessMsg':
    'Your request has been submitted. It will be reviewed and approved by Talmor soon. While it is awaiting approval, you may delete the submission on the Tier Management page.',
  'tierManagement.idnList.removedHealthSystems': 'Registered Health Systems',
  'tierManagement.tierDownGradeRequest.title': 'Downgrade Request',
  'tierManagement.tierDownGradeRequest.requestedFrom': 'Requested From',
  'tierManagement.tierDownGradeRequest.requestedTo': 'Requested To',
  'tierManagement.tierDownGradeRequest.removedHealthSystems': 'Removed Health Systems',
  'tierManagement.tierDownGradeRequest.deleteRequest': 'Delete Request',
  'tierManagement.tierDownGradeRequest.completedOn':
    'Request submitted by: <br> <b>{{it.createdBy}}</b> on: <b>{{it.createdOn}}</b> <br> Scheduled to be completed on: <b>{{it.completedOn}}</b>',
  'tierManagement.prepaid.unlimited': 'unlimited',

  requestPending: 'Request Pending',
  approved: 'Approved',
  completed: 'Completed',
  rejected: 'Rejected',
  'alert.notes.title': 'Notes',
};
