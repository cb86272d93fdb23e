/**
 * Holds the English wording for login, password reset, the intro, passcode errors and the
 * supervisor form as a flat map of fixed strings without placeholders. For first name, last name,
 * email and phone, the supervisor form has one message for a missing value and another for an
 * invalid one, stored under the label prefix rather than an errorMessage prefix. The name messages
 * spell out the accepted characters (letters, spaces, hyphens, apostrophes) but enforce nothing,
 * so they must be kept in step with the validation. The supervisorInfo.label.supervisor text ends
 * in a space, which matters if another text is appended to it.
 */
export const signIn = {
  'login.title': 'Sentrova Credentialing',
  'login.label.email': 'Email',
  'login.label.password': 'Password',
  'login.label.forceIntro': '',
  'login.label.forceUpdate': 'Force Update',
  'login.label.loginAsProvider': 'Login as Provider',
  'login.label.enableTouchId': 'Enable Face ID',
  'login.label.login': 'Log in',
  'login.label.forgotPassword': 'Forgot Password',
  'login.label.footerContent1': 'Talmor',
  'login.label.footerContent2': 'Version',
  'login.label.newSupplierRegistration': 'New Supplier Registration',

  'forgotPassword.title': 'Forgot Password',
  'forgotPassword.label.pleaseEnterYourEmail': 'Please enter your email',
  'forgotPassword.label.emailAddress': 'Email Address',
  'forgotPassword.label.checkYourEmail': 'Check your email',
  'forgotPassword.label.confirmationMessage2':
    'You will receive a confirmation email shortly. The confirmation will contain a link which will allow you to reset your password. If you do not promptly receive the email from Talmor, please check the spam or junk folder in your email. If you continue to have issues, please contact Talmor Customer Care.',
  'forgotPassword.label.backToLogin': 'Back to Login',

  'intro.label.signOut': 'Sign Out',
  'intro.label.getStarted': 'Get Started',
  'intro.label.skipIntro': 'Skip Intro',

  'passcode.errorMessage.passcodeDidNotMatch': 'Passcode did not match. Try again!',

  'supervisorInfo.label.title': 'Supervisor Information',
  'supervisorInfo.label.infoText':
    'Your profile is missing required supervisor information. Complete the fields below to continue with the application. Please ensure that the information provided is accurate.',
  'supervisorInfo.label.supervisor': 'Supervisor ',
  'supervisorInfo.label.firstName': 'First Name',
  'supervisorInfo.label.lastName': 'Last Name',
  'supervisorInfo.label.email': 'Email',
  'supervisorInfo.label.phone': 'Phone',
  'supervisorInfo.label.welcomeBack': 'Welcome Back!',
  'supervisorInfo.label.successMessage': 'Supervisor details saved successfully. Continue to proceed.',
  'supervisorInfo.label.errorMessage': 'Failed to save supervisor details. Please try again.',
  'supervisorInfo.label.savedSuccessfully': 'Supervisor Information Saved Successfully',
  'supervisorInfo.label.firstNameRequired': 'Supervisor First Name is required.',
  'supervisorInfo.label.invalidFirstName':
    'Supervisor first name must be letters and spaces only with no punctuation except hyphens and apostrophes.',
  'supervisorInfo.label.lastNameRequired': 'Supervisor Last Name is required.',
  'supervisorInfo.label.invalidLastName':
    'Supervisor last name must be letters and spaces only with no punctuation except hyphens and apostrophes.',
  'supervisorInfo.label.emailRequired': 'Supervisor Email is required.',
  'supervisorInfo.label.invalidEmail': 'Enter Valid Supervisor Email.',
  'supervisorInfo.label.phoneRequired': 'Supervisor Phone Number is required.',
  'supervisorInfo.label.invalidPhone': 'Enter Valid Supervisor Phone Number.',
};
