/*
 * Maps keys to the English wording for the profile, settings, kiosk and legal screens. The contact
 * details come from the environment while the module loads and go straight into the profile
 * deletion warning, so that text needs no values filled in later.
 */
import { environment } from '../../../../environments/environment';

/**
 * Must stand above the map, because the template literal in it reads both constants as soon as the
 * object is created.
 */
const { contactUsPhoneNumber, supportEmail } = environment;

/**
 * The prefixes setting and settings are different keys, so a lookup has to use the exact one:
 * setting.label.signOut exists, settings.label.signOut does not. The deletion warning relies on
 * HTML line breaks and bold tags and needs a place that renders them. Its backticks are required
 * too, since in ordinary quotes the email address and phone number would appear as raw
 * interpolation code.
 */
export const settings = {
  'myProfile.label.title': 'My Profile',

  'setting.label.enablePin': 'Enable Pin',
  'setting.label.signOut': 'Sign Out',

  'settings.label.configureKiosk': 'Configure New Kiosk',
  'settings.label.manageSentrovaKiosk': 'Manage Sentrova Kiosk',
  'settings.deleteProfile.alertMessage': `This action will remove your information from the Sentrova Credentialing system.<br><br>If you need assistance instead, please reach out to us via chat, email (${supportEmail}) or call ${contactUsPhoneNumber}.<br><br><b>Are you sure you want to delete your profile?</b>`,
  'settings.deleteProfile.label': 'Delete Profile',
  'settings.deleteProfile.successAlertTitle': 'Profile Deleted!',
  'settings.deleteProfile.successAlertMessage': 'Your profile has been successfully deleted.',

  'legal.label.termsOfService': 'Terms of Service',
  'legal.label.privacyPolicy': 'Privacy Notice',
  'legal.label.termsOfUse': 'Terms of Use',
  'legal.label.title': 'Legal',
  'legal.label.mcsTerms': 'My Credentialing Terms',
  'legal.label.bgoTerms': 'Background Check Terms',

  'termsPolicy.termsOfService.label.title': 'Sentrova Terms of Service',
  'termsPolicy.privacyPolicy.label.title': 'Sentrova Privacy Notice',
};
