/*
 * Supplies the English texts for uploading, renewing, acknowledging and deleting documents, for
 * en-us-features to merge with the other areas. Apart from a phone number, which is filled in when
 * the module is loaded, the texts are fixed. Several are fragments that a screen has to complete,
 * and several contain HTML. A change of wording can therefore affect how a sentence or a dialog is
 * put together on the screen.
 */
import { environment } from '../../../../environments/environment';

/**
 * Used in the message about an unavailable policy document, which is a template literal for that
 * reason. The number is fixed once the module has been loaded. It stands after the sentence's full
 * stop, so it should be a bare number that needs no further words.
 */
const { contactUsPhoneNumber } = environment;

/**
 * A key is looked up as it is spelled, plociyAcknowledged included, so renaming one means changing
 * its uses too. The text permissionDocMessage starts in the middle of a sentence and needs a name
 * in front. editDocConfirmation and documentRequireMessage hold the same text and should change
 * together. The influenza banner's title and two texts contain the season and its deadlines as
 * fixed words, so a new season means editing the three of them. At the end, daysLeftToComplete
 * takes a word, not a number: with 'days', and 3 added by the screen, it reads "3 days left to
 * complete".
 */
export const documents = {
  'documents.label.commonTitle': 'Common',
  'documents.label.accountTitle': 'Account',
  'documents.label.optionalTitle': 'Optional',
  'documents.label.accountSpecific': 'Account Specific',
  'documents.label.accountSpecificDocuments': 'Account Specific Documents',
  'documents.label.preview': 'Preview',
  'documents.label.documentDate': 'Document Date',
  'documents.label.effectiveDate': 'Effective Date',
  'documents.label.expirationDate': 'Expiration Date',
  'documents.label.signatureDate': 'Signature Date',
  'documents.label.notarizedDate': 'Notarized Date',
  'documents.label.outOfClauseDate': 'Out of Clause Date',
  'documents.label.minimumValue': 'Minimum Value',
  'documents.label.maximumValue': 'Maximum Value',
  'documents.label.certificationAuthority': 'Certification Authority',
  'documents.label.signatureName': 'Signature Name',
  'documents.label.signatureTitle': 'Signature Title',
  'documents.label.notarizedName': 'Notarized Name',
  'documents.label.notarySealOr': 'Notary Seal or #',
  'documents.label.noticeForTermDays': 'Notice for Term Days',
  'documents.label.acknowledgmentOf': 'Acknowledgment of',
  'documents.label.submission': 'submission',
  'documents.label.documentDetails': 'Document Details',
  'documents.label.info': 'Info',
  'documents.label.CBCReport': 'CBC Report',
  'documents.label.account': 'Account:',
  'documents.label.dateSubmitted': 'Date Submitted:',
  'documents.label.expirationDateInfo': 'Expiration Date:',
  'documents.label.viewAccounts': 'View Accounts',
  'documents.label.upload': 'Upload',
  'documents.label.editDocument': 'Edit Document',
  'documents.label.note': 'Note',
  'documents.label.why': 'Why',
  'documents.label.how': 'How',
  'documents.label.addImage': 'Add Image',
  'documents.label.policies': 'Policies',
  'documents.label.accounts': 'Accounts',
  'documents.label.removeDocument': 'Remove document?',
  'documents.label.removeDocumentMessage': 'Removing this document may affect your compliance.',
  'documents.label.confirmation': 'Confirmation',
  'documents.label.confirmationDocDelete':
    'This document will be removed from your accounts. Press continue to proceed.',
  'documents.label.replaceExistingDocument': 'Do you want to replace the existing document?',
  'documents.label.serialUploadDocumentConfirmation':
    "The Effective Date entered and the selected Document Series Type do not match.<br><br>Vaccinations manufactured by Moderna and Pfizer-BioNTech received before April 2023 are monovalent, requiring 2 doses to be fully vaccinated. Vaccinations manufactured by Moderna and Pfizer-BioNTech received since April 2023 are bivalent requiring only 1 dose to be fully vaccinated.<br><br>The Effective Date should indicate the date of your most recent vaccination.<br><br>This requirement could be rejected if the type of vaccination does not align with the date it was received. If you still would like to proceed with the information selected, click 'Continue'.",
  'documents.label.copySerialUploadDocument':
    'Does the uploaded document have proof of your entire vaccination series or only a single dose?',
  'documents.label.entireSeries': 'Entire Series',
  'documents.label.singleDose': 'Single Dose',
  'documents.label.editDocConfirmation':
    "Uploading this document will apply to and be viewable by ALL representatives using this tax ID.<br><br>Please ensure that the document you are uploading satisfies this requirement for you and all other colleagues who are registered with Sentrova. If this upload has been made in error, select Cancel. Otherwise, select 'Continue' to complete the upload.",
  'documents.label.confirmationPolicyAck': 'Please confirm that you have read and acknowledging this policy.',
  'documents.label.acknowledge': 'Acknowledge',
  'documents.label.plociyAcknowledged': 'Policy Acknowledged',
  'documents.label.plociyAcknowledgedMsg': `The associated policy document is unavailable. Please contact the Sentrova support team for assistance. ${contactUsPhoneNumber}`,
  'documents.label.documentUploadedSuccessfully': 'Document Uploaded Successfully',
  'documents.label.documentRequireMessage':
    "Uploading this document will apply to and be viewable by ALL representatives using this tax ID.<br><br>Please ensure that the document you are uploading satisfies this requirement for you and all other colleagues who are registered with Sentrova. If this upload has been made in error, select Cancel. Otherwise, select 'Continue' to complete the upload.",
  'documents.label.permissionDocMessage':
    'has locked down this document.<br>Please call your administrator for further assistance.',
  'documents.label.deleteDocument': 'Delete Document',
  'documents.label.documentSeriesType': 'Select Document Series Type',
  'documents.label.documentSeriesTypeInfo':
    'For a vaccination series, upload documentation for each dose as you receive it. If the series has been completed and proof exists in a single file, you may upload that file once and confirm it applies to the entire series after clicking save.',
  'documents.label.renewalUpload': 'Renewal Upload',
  'documents.label.renewalUploadPopupInfo':
    'This requirement will expire soon. Upload the renewal document while maintaining your existing compliance status. Once reviewed and verified, the document will automatically replace the current, expiring document without a gap in compliance. Badging will not be impacted while the renewal document is being reviewed. </br></br><b>Note:</b> If the renewal upload is not submitted before the current upload expires, the requirement will expire. Compliance and badging access will be impacted.',
  'documents.label.renewalUploadInfo':
    'Upload the renewal document while maintaining your existing compliance status. Once reviewed and verified, the document will automatically replace the current, expiring document without a gap in compliance. Badging will not be impacted while the renewal document is being reviewed.',
  'documents.label.renewalUploadUnverified': 'Unverified',
  'documents.label.ExpiringUpload': 'Expiring Upload',
  'documents.label.whyIsThisNeeded': 'Why Is This Needed?',
  'documents.label.howToFulfill': 'How to fulfill this requirement?',
  'documents.label.expiringDocDelMsgRenewalUnverified':
    "Deleting your expiring document may impact your compliance and badging access for applicable health systems. The renewal document is still under review and will replace this expiring document as 'Unverified'. Do you want to continue?",
  'documents.label.expiringDocDelMsgRenewalRejected':
    "Deleting your expiring document may impact your compliance and badging access for applicable health systems. The renewal document currently uploaded was rejected and will replace this expiring document with the 'Rejected' status. Do you want to continue?",
  'documents.label.renewalDocumentDeleteMessage':
    'Deleting your renewal document will not impact your compliance or badging status. Your renewal document must be uploaded and reviewed before your current document expires to remain compliant. Do you want to delete this document?',
  'documents.label.deleteProviderDocument':
    'The document you are deleting is currently attached to these required and optional document definitions. It will be removed when you confirm deletion. Press continue to proceed.',
  'documents.errorMessage.documentDateIsRequired': 'Document Date is required',
  'documents.errorMessage.effectiveDateIsRequired': 'Effective Date is required',
  'documents.errorMessage.effectiveDateCannotBeGreater': 'Effective Date cannot be greater than Expiration Date',
  'documents.errorMessage.expirationDateIsRequired': 'Expiration Date is required',
  'documents.errorMessage.expirationDateCannotBeBeforeToday':
    "Expiration Date cannot be before today's date. Please re-enter.",
  'documents.errorMessage.signatureDateIsRequired': 'Signature Date is required',
  'documents.errorMessage.notarizedDateIsRequired': 'Notarized Date is required',
  'documents.errorMessage.outOfClauseDateIsRequired': 'Out of Clause Date is required',
  'documents.errorMessage.minimumValueIsRequired': 'Minimum Value is required',
  'documents.errorMessage.specialCharactersAreNotAllowed': 'Special characters are not allowed.',
  'documents.errorMessage.invalidNumberFormat': 'Invalid Number Format.',
  'documents.errorMessage.maximumValueIsRequired': 'Maximum Value is required',
  'documents.errorMessage.certificationAuthorityIsRequired': 'Certification Authority is required',
  'documents.errorMessage.signatureNameIsRequired': 'Signature Name is required',
  'documents.errorMessage.signatureTitleIsRequired': 'Signature Title is required',
  'documents.errorMessage.notarizedNameIsRequired': 'Notarized Name is required',
  'documents.errorMessage.notarySealorIsRequired': 'Notary Seal or # is required',
  'documents.errorMessage.noticeForTermDaysIsRequired': 'Notice for Term Days is required',
  'documents.errorMessage.acknowledgementRequired': 'Acknowledgement Required',
  'documents.renewalUpload.status.unverified': 'Renewal document has been uploaded and is being reviewed',
  'documents.renewalUpload.status.rejected':
    'Your renewal document was rejected so we did not replace your expiring document. Please update your renewal document and resubmit for review by clicking "Renewal Upload" below.',
  'documents.banner.influenzaTitle': '2025-2026 Influenza Season Begins Soon',
  'documents.banner.influenzaInfoText':
    'Sentrova Credentialing hospitals will begin enforcing influenza on September 22, 2025. Please fulfill your influenza requirement by September 22, 2025, or you will potentially be denied access to Talmor health systems.',
  'documents.banner.influenzaInfoBoldText':
    'Influenza is a seasonal vaccination, so only vaccinations dated after July 1, 2025, will be accepted. Do not upload your influenza requirement if it was issued prior to July 1, 2025.',

  'documentDetails.bgoStatus.label': 'Backgrounds Online Status:',
  'documentDetails.noDocRequired.info':
    'No document is needed for this requirement. The status of your Criminal Background Check will be shared by Backgrounds Online directly to us and this requirement will be updated accordingly.',
  'documentDetails.buyerCbcNoDocRequired.info':
    "No document is needed for this requirement. The status of this user's Criminal Background Check is shared directly with us through our integration with Backgrounds Online.",

  'emergencypolicy.label.policyDetails': 'Policy Details',
  'emergencypolicy.label.acknowledgePolicies': 'Acknowledge',
  'emergencypolicy.errorMessage.noCustomer': 'No customer found',

  // The screen adds the number in front.
  daysLeftToComplete: '{{it.days}} left to complete',
  accessNow: 'Access Now',
};
