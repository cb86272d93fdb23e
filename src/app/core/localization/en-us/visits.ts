/**
 * Gives the English wording for badging, planned visits, statements and the progress messages
 * shown while a profile is updated. Three rtcProgressbar texts and the rtcPreValidation popup are
 * templates that take mismatch_value, which names what is being added: with "department", the
 * first reads "Please wait while we add the new department to your profile." The field name must
 * match exactly, underscore included, because fillTemplate turns a missing field into an empty
 * string instead of throwing. The remaining texts are fixed. Key spellings such as
 * badginInforMessage are part of the lookup, and that text ends in a space that trimming would
 * lose.
 */
export const visits = {
  'badging.label.signInDate': 'Sign In Date:',
  'badging.label.entryLocation': 'Entry Location:',
  'badging.label.entryPoint': 'Entry Point:',
  'badging.label.contact': 'Contact:',
  'badging.label.reason': 'Reason:',
  'badging.label.message': 'Message:',
  'badging.label.signIn': 'Sign In',
  'badging.label.signOut': 'Sign Out',
  'badging.label.showQRCode': 'Show QR Code',
  'badging.label.signOutQRCode': 'Sign Out QR Code',
  'badging.label.badging': 'Badging',
  'badging.label.planaVisit': 'Plan a Visit',
  'badging.label.activateAccount': 'Activate Account',
  'badging.label.whoAreYouVisiting': 'Who are you visiting?',
  'badging.label.whatIsHisHerTitle': 'What is his/her title?',
  'badging.label.purposeofVisit': 'Purpose of Visit',
  'badging.label.selectLocation': 'Select Location',
  'badging.label.selectDepartment': 'Select Department',
  'badging.label.when': 'When?',
  'badging.label.whatTime': 'What time?',
  'badging.label.signInMessage': 'You have successfully Signed-In',
  'badging.label.signOutMessage': 'You have been signed out successfully.',
  'badging.label.badginInforMessage': 'Please select continue if you would like to ',
  'badging.errorMessage.youHaveNoBadgingActivity': 'You have no badging activity.',

  'geoVisit.label.digitalBadge': 'Digital Badge',
  'geoVisit.label.generateADigitalBadge': 'Would you like to generate a digital badge?',
  'geoVisit.label.pin': 'Pin',
  'geoVisit.label.enterThisPinAtaKiosk': 'Enter this Pin or show this QR code at a kiosk to print your badge.',
  'geoVisit.label.locations': 'Locations',
  'geoVisit.label.plannedVisits': 'Planned Visits',
  'geoVisit.label.plannedVisitsContent': 'You do not have any planned visit. Press the button below to create one',
  'geoVisit.label.warning': 'Warning',
  'geoVisit.label.enableLocalNotification':
    'For ease of access during your visit, please have your phone available with location services enabled.',
  'geoVisit.label.notificationExpiredMsg': 'Would you like to change the visit time?',
  'geoVisit.label.visitTimeInvalid': 'Visit Time Invalid',
  'geoVisit.label.scheduledVisitTimeError': 'Scheduled visit time cannot be in the past.',
  'geoVisit.label.printedBadge': 'Printed Badge',
  'geoVisit.label.printedBadgeMessage':
    'The Pin is available within 30 minutes of your planned visit. Have your phone on you with location services enabled.',
  'geoVisit.label.36HoursMessage':
    'Your planned visit has been saved. Would you like a reminder 24 hours prior to the visit?',
  'geoVisit.label.showErrorAlert': 'There was an error loading this page. Please try again later.',
  'geoVisit.label.checkpointTtl': 'Proceed to Checkpoint',
  'geoVisit.label.cpDigitalBadgeMsg':
    "You must proceed to the provider's designated checkpoint and present this QR code or pin before you are able to view your digital badge.",
  'geoVisit.label.cpPinMsg':
    "You must proceed to the provider's designated checkpoint and present this QR code or pin before attempting to print at the badge station.",

  'statements.label.badgeDeclaration': 'Declaration',
  'statements.label.saveContinue': 'Save & Continue',
  'statements.errorMessage.mustSelectOne': 'Must select one of the options',

  'rtcProgressbar.updateRiskProfile.message': 'Please wait while we add the new {{it.mismatch_value}} to your profile.',
  'rtcProgressbar.updateDocuments.message':
    'Checking your compliance status with the new {{it.mismatch_value}}. Please do not exit out of this screen.',
  'rtcProgressbar.calcAlert.message':
    'Checking for additional requirements that may be needed for the new {{it.mismatch_value}}. Please do not exit out of this screen.',
  'rtcProgressbar.complianceCheck.message': 'Your profile has been updated successfully!',
  'rtcProgressbar.error.message': 'Something went wrong. Please close out of the application and try again.',
  'rtcProgressbar.default.message': 'Please wait while we update your profile.',
  'rtcProgressbar.rrpRetryAttempt.message':
    'It looks like something went wrong and we are not able to complete the request at this time. Please try again later or contact our Customer Care team for assistance.',

  'rtcPreValidation.popup.message':
    "You are not currently registered with this {{it.mismatch_value}}. Click 'Continue' to update your registration with this health system and refresh your compliance status.",
  'rtc.attentionPopup.title': 'Attention!',
};
