/**
 * Supplies the English labels and validation messages for registration, including the relationship
 * questions and the titles for unpaid users, as a flat map from key to finished text. There are no
 * placeholders, so fillTemplate would return these strings unchanged. The loadOnErrorCallBack text
 * contains HTML tags, which show up literally if it is rendered as plain text. Keys are matched
 * exactly, including uneven capitals such as stateisRequired, so respelling one breaks its
 * lookups. The four disclaimerRegistrationCharge messages differ just by their number: fee,
 * changeability, auto renewal, accuracy. Swapping or renumbering them would show the user the
 * wrong reason.
 */
export const registration = {
  'registration.label.userRelationship': 'User Relationship',
  'registration.label.repOnsiteValue': 'Do you visit or intend to visit a location for',
  'registration.label.locationTitle': 'Please select the location(s) you interact with:',
  'registration.label.departmentTitle': 'Please select the department(s) you interact with:',
  'registration.label.cardType': 'Card Type',
  'registration.label.address1': 'Address 1',
  'registration.label.address2': 'Address 2',
  'registration.label.city': 'City',
  'registration.label.state': 'State',
  'registration.label.zipCode': 'Zip Code',
  'registration.label.country': 'Country',
  'registration.label.acknowledge': 'Acknowledge',
  'registration.label.agreements': 'Agreements',
  'registration.label.relationShipDetail1':
    "Are you aware of any instance in which, your company's managers, executives or board members are related to managers, executives, medical staff, board members or employees at this Health System.",
  'registration.label.relationShipDetail2':
    'Are you aware of any managers, executives, medical staff, board members or employees at this Health System that serve on the advisory boards or the board of directors of your company or any of its subsidiaries.',
  'registration.label.relationShipDetail3':
    "Are you aware of any instance in which your company or its subsidiaries employ or compensate any of this Health System's managers, executives, medical staff, board members or employees?",
  'registration.label.saveContinue': 'Save & Continue',
  'registration.label.commonErrorInfoMessage': 'Please correct the identified errors to proceed',
  'registration.label.loadOnErrorCallBack': '<p>There was an error loading this page. <br>Please try again later.</p>',
  'registration.errorMessage.noInternetConnection': 'No Internet Connection',
  'registration.errorMessage.stateisRequired': 'State is Required',
  'registration.errorMessage.countryisRequired': 'Country is Required',
  'registration.errorMessage.validCardHolderEmailisRequired': "Valid Card Holder's Email is Required",
  'registration.errorMessage.disclaimerRegistrationCharge1': 'Must accept Fee',
  'registration.errorMessage.disclaimerRegistrationCharge2': 'Must accept changeability of agreement',
  'registration.errorMessage.disclaimerRegistrationCharge3': 'Must accept auto renewal',
  'registration.errorMessage.disclaimerRegistrationCharge4': 'Must verify information is true and accurate',
  'registration.errorMessage.mustSelectOne': 'Must select one of the options',
  'registration.errorMessage.agreementSelectOne':
    'Must provide at least one organization,person and nature of relationship information',
  'registration.errorMessage.nameOfOrganization': 'Please Specify the name of an organization',
  'registration.errorMessage.nameOfPerson': 'Please Specify the name of the person',
  'registration.errorMessage.natureOfRelationship': 'Please Specify the nature of the relationship',
  'registration.errorMessage.mustCheckTheQuestion': 'Must check the question',
  'registration.errorMessage.isRiskQuesAvailableAlert':
    'Please provide details regarding your relationship with this Health System.',
  'registration.errorMessage.isCustomerLocationsAvailAlert': 'Select all locations that you visit or intend to visit.',
  'registration.errorMessage.isDepartmentSummaryListAvailAlert':
    'Please select the appropriate department(s). This will ensure you see the appropriate policy and document requirements. If you cannot find the exact department(s), please select the closest match.',

  'unpaidUserLayout.title': 'Registration',
  'unpaidUserLayout.selectMyHealthSystem': 'Select My Health System(s)',
  'unpaidUserLayout.selectMyPricingTier': 'Select My Access Tier',
};
