/**
 * Supplies the English texts for add-ons, courses and background checks, which en-us-features
 * merges into one record with the other areas, so a key must not occur in another area. The
 * {{it.…}} parts of the purchase text are placeholders: with 30 and 'days' it reads "you will have
 * 30 days to complete this course". The two "left to complete" texts contain no number, just the
 * singular and the plural. Texts with <b> or <br> need to be shown as HTML. The acknowledgement
 * quotes the label of gotoBackgroundsOnline, so change both together.
 */
export const addons = {
  'credentialingAdd-Ons.title.label': 'Credentialing Add-Ons',
  'credentialingAdd-Ons.viewMore.label': 'View More',
  'credentialingAdd-Ons.complianceTraining.title': 'Credentialing Compliance Training',

  'extras.label.launchNow': 'Launch Now',
  'extras.label.daysLeftToComplete': 'days left to complete',
  'extras.label.dayLeftToComplete': 'day left to complete',
  'extras.label.downloadCertificate': 'Download Certificate',
  'extras.label.purchaseNow': 'Purchase Now',
  'extras.label.noCoursesFound': 'No Courses Found.',
  'extras.label.coursePurchaseSuccess':
    "Your payment was received successfully and a copy of your receipt will be emailed to you. Upon selecting 'Launch Course Now', you will have {{it.expiryDays}} {{it.dayText}} to complete this course. Otherwise, select 'Launch Course Later'.",

  'complianceTraining.label.courseInfoText':
    'The courses below are provided by 360training, a trusted provider for healthcare industry compliance training. Upon completion, your Sentrova credentialing requirements will be automatically updated, with certificates available for download and external use as needed.',

  'background.label.backgroundCheck': 'Background Check',
  'background.label.status': 'STATUS',
  'background.label.badgingStatus': 'Badging Status',
  'background.label.expired': 'Expired',
  'background.label.incomplete': 'Incomplete',
  'background.label.fail': 'Does Not Meet Requirements',
  'background.label.meetExpectations': 'Meets Requirement',
  'background.label.gotoBackgroundsOnline': 'Go to Backgrounds Online',
  'background.label.acknowledgement': 'Acknowledgement',
  'background.label.acknowledgementConfirmation':
    'By clicking <b>Go to Backgrounds Online</b>, you authorize Talmor Sentrova Credentialing to send your full name and email address to our partner Backgrounds Online and to redirect you to the Backgrounds Online site. There you will be asked for your authorization, personal information and payment for a screening against national sex offender registry records. For your security and privacy, please do not upload or email any further personal, card or screening details to Talmor or Sentrova Credentialing.<br><br>You will be notified when your screening is complete, and your Sentrova Credentialing profile will be updated with the findings. Your compliance status is made available to the health system and may be seen by your employer. Presence on the registry will result in denial of entry to health system facilities. You can dispute incorrect results within 5 business days of the notification.<br><br>By clicking the button, you also acknowledge that:',
  'background.label.acknowledgementList1':
    '1. You are leaving the Sentrova Credentialing site for the Backgrounds Online site, which Backgrounds Online manages under its own terms and conditions.',
  'background.label.acknowledgementList2':
    '2. Talmor and its affiliates are not responsible for the Backgrounds Online site or services, and DISCLAIM ALL EXPRESS OR IMPLIED WARRANTIES about them.',
  'background.label.acknowledgementList3':
    '3. Any payments you make and any information you give to Backgrounds Online are between you and Backgrounds Online. Talmor and its affiliates receive no payment from Backgrounds Online for its site or services.',
  'background.label.acknowledgementList4':
    '4. You use the Backgrounds Online site and services at your own risk, and Talmor and its affiliates are not liable for any direct or indirect loss arising from that use.',
  'background.label.filterByAccountName': 'Filter by Account Name',
  'background.errorMessage.noRequirementFound': 'No Requirement Found',

  'nsorMonitoringService.label.title': 'NSOR Monitoring Service',

  'cbc.intlUser.alertMessage':
    'A Social Security Number (SSN) is required to complete a domestic criminal background check. Your background check status will be updated to show that you do not have one.',
  'cbc.intlUser.confirmation': 'Are you sure you want to continue without a Social Security Number (SSN)?',
  'cbc.label.criminalBackgroundCheck': 'Criminal Background Check',
  'cbc.ssnConfirmation.headerLbl': 'SSN Confirmation',
  'cbc.ssnConfirmation.question': 'Do you have a Social Security Number (SSN)?',
  'cbc.confirmation.infoTxt': 'Please provide us with a few initial details below before proceeding.',
  'cbc.empConfirmation.headerLbl': 'Employment Confirmation',
  'cbc.empConfirmation.infoTxt':
    'Select the state where your position is primarily located. If this position is located outside of the United States, select International.',
  'cbc.empConfirmation.stateDropdown.label': 'Select State of Employment',
  'cbc.resConfirmation.headerLbl': 'Residence Confirmation',
  'cbc.resConfirmation.infoTxt':
    'Select the state where your residence is located. If your residence is located outside of the United States, select International.',
  'cbc.resConfirmation.stateDropdown.label': 'Select State of Residence',
  'cbc.acknowledgement.review.text': 'Please review acknowledgement to continue.',
  'cbc.paymentSuccessPopup.title': 'Payment Completed!',
  'cbc.paymentSuccessPopup.info':
    'Thank you for your purchase. Payment has been successfully processed and a copy of your receipt will be emailed to you within 24 hours.',
  'cbc.paymentSuccessPopup.whatsNextInfo':
    'You will now access Backgrounds Online to complete your Criminal Background Check. Once completed, Backgrounds Online will send your status back to us and will automatically fulfill your corresponding requirements.',
  'cbc.paymentSuccessPopup.clickContinueLbl': "Click 'Continue' to get started now.",
  'cbc.intlRep.alertMessage':
    'A Social Security Number (SSN) is required to complete a domestic criminal background check. You have indicated you do not currently have a SSN, and therefore will not be able to proceed with this primary source criminal background check. Your background check status will be updated to reflect this. Health systems that require a primary source background check may choose to deny badging access based on this status.<br/> <br/> Background Check requirements that allow for attestation letters will still need documentation uploaded to satisfy these requirements.<br/> <br/> If this selection was made by mistake, please contact Talmor Support for next steps.',
  'cbc.addon.orderSuccess.message':
    "You will now access Backgrounds Online to complete your Criminal Background Check. Once completed, Backgrounds Online will send your status back to us and will automatically fulfill your corresponding requirements. <br><br> Click 'Continue' to get started now.",

  'cbcWidget.info.text':
    'A simplified service, in collaboration with Backgrounds Online, provides a streamlined and convenient way to fulfill regulatory and safety requirements. Purchase, launch and fulfill background check requirements with ease.',

  'cbcLanding.info.text':
    'A simplified service, in collaboration with Backgrounds Online, provides a streamlined and convenient way to fulfill regulatory and safety requirements.',
  'cbcLanding.support.title': 'Backgrounds Online Support',
  'cbcLanding.subHeader.title': 'Source-Verified, Automated Background Screening',
  'cbcLanding.subHeader.infoTxt':
    'Unlike instant checks, Backgrounds Online confirms records at their source, helping reduce the risk of fraud and enhancing safer healthcare environments for all. Once the screening is complete, the requirements of all applicable facilities will be automatically fulfilled.',
  'cbcLanding.termsError.messageTxt': 'Please accept the terms to continue.',
  'cbcLanding.diamondPackage.info':
    'A Criminal Background Check is included in your Diamond service package. Additional state data fees may still apply.',
  'cbcLanding.diamondPackage.accessNowLbl': "Click 'Access Now' to get started.",
  'cbcLanding.applicableStateDataFees.label': '+ any applicable state data fees',

  'bgo.faq.title': 'Frequently Asked Questions:',
  'bgo.faq.question1':
    'What happens to the background check I purchased as an add-on if I later purchase the Diamond Service Package?',
  'bgo.faq.answer1':
    'Your current background check remains valid until it expires. After that, your renewals are covered by the Diamond Service Package.',
  'bgo.faq.question2': 'Will I be charged twice for my background check?',
  'bgo.faq.answer2': 'No. You will not be charged again for a background check that you have already purchased.',
  'bgo.faq.question3': 'Where can I see when my background check expires?',
  'bgo.faq.answer3': 'The expiration date is shown next to your background check status at the top of this page.',
  'bgo.faq.question4': 'What do I need to do to renew my background check under the Diamond Service Package?',
  'bgo.faq.answer4':
    'When your background check is due for renewal, start the renewal from your profile. Additional state data fees may apply.',
  'bgo.faq.question5': 'Will I still be able to access my Backgrounds Online details?',
  'bgo.faq.answer5': 'Yes. Your Backgrounds Online details remain available to you.',
  'bgo.faq.question6': 'How long does a background check take?',
  'bgo.faq.answer6':
    'A background check usually takes 3 to 5 business days. Your status is updated within 15 minutes after it is completed.',
  'bgo.faq.question7': 'How long is my background check valid?',
  'bgo.faq.answer7': 'Your background check is valid for one year from the date it is completed.',
  'bgo.faq.question8': 'Can I provide a letter of attestation instead of a background check?',
  'bgo.faq.answer8':
    'Each health system decides whether it accepts a letter of attestation. Please check with the health system.',
  'bgo.faq.question9': 'How can I get a copy of my background check report?',
  'bgo.faq.answer9':
    "Select 'Access Background Check' to open your Backgrounds Online profile, where you can get a copy of your report.",
};
