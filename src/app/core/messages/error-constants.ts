/*
 * Holds the messages for error codes and finds them in two ways. handleError accepts a numeric
 * code with or without its "E" and returns the message as written, placeholders included.
 * interpolateCb needs the exact key and fills the placeholders, which suits texts such as "P5143".
 * An unknown code isn't a failure: both methods then return an empty text. The messages are in a
 * Map built once when the module loads, so a code such as "constructor" can't find an inherited
 * property, as it could in a plain object.
 */
import { Service } from '@angular/core';
import { environment } from '../../../environments/environment';

/**
 * Read when the module loads, because the messages with the host, e-mail address and phone number
 * are put together at that moment. They have to be declared before the list that uses them.
 */
const { contactUsPhoneNumber, identityHost, supportEmail } = environment;

/** The messages for the user by error code, of the back ends and of the app. Numeric codes are prefixed with "E". */
export const ERRORCODELIST = new Map(
  Object.entries({
    AUTO_LOGOUT: 'You were logged out due to an error.\nIf this issue persists please contact support.',
    E15513: 'Your password was reset or has expired.\nPress the button below to create a new one.\n\n',
    E8252: 'Your were logged out due to inactivity.\nPlease try logging-in again.',
    E8278:
      'Your profile is frozen for 24 hours due to five failed log-in attempts.\nTo gain immediate access, please contact Support.',
    E8279:
      'You made four unsuccessful login attempts.\nYour profile will be frozen for 24 hours after a fifth unsuccessful login attempt.\nIf you are unsure of your password, press the button below to get a temporary password\n',
    E8280: 'Your session has expired.\nPlease try logging-in again.',
    SSO_REF_TOK_EXP: 'You have been logged out for security reasons.\nPlease log back in.',
    E10010: 'This version is no longer supported.\nPlease update to the latest version\n',
    P5142:
      'Your company has only completed a basic company-level profile for {{customerName}} Credentialing Program that does NOT provide onsite access. Please ',
    P5096: 'Access Denied! test Sign In Compliance Message: {{documentError}}\nVisit your Docs and Policies',
    P5132:
      "There has been a change to your company's risk level resulting in an additional fee for {{customerName}} Credentialing Program. Your credentialing tier has changed based on activity. ",
    P5143: 'Your profile for {{customerName}} Credentialing Program is incomplete. please ',
    S5142: ' to upgrade your rep profile for onsite access. Additional fees may apply.',
    S5096: ' to verify all required documents and policies-list have been uploaded and acknowledged.',
    S5132: ' the Relationship section of this Account to resolve. Payment may be required.',
    S5143: ' to complete "Your Relationship" questions.',
    NO_DEFAULT_LOCATION: 'Please go to your settings and set a default location.\n',
    NO_DEFAULT_LOCATION_ALERT: 'Please go to your settings and set a default location.\n',
    SELECT_AT_LEAST_ONE_EVENT_ALERT: 'Please enable at least one Event to create an Alert.\n',
    PAYING_REP_ERROR_MESSAGEP:
      "Inactivating this profile would terminate your company's relationship with\n;{{accountName;}};\n;in the; Sentrova; system. To; proceed; with this action, Please; contact;",
    SSOP_001: 'Please check your User Name and Password and try again.',
    SSOP_002:
      'You have made two failed log-in attempts. If you do not know your password, select Forgot Password?. A third failed attempt will freeze your profile for 30 minutes.',
    SSOP_003:
      'Your profile has been locked out and will be inaccessible for 30 minutes. For assistance please contact Talmor Customer Care.',
    SSOP_004: `Your password may have expired. Please visit ${identityHost} on your web browser to reset it, or select the button below to request a new one.`,
    REGISTRATION_COMPLETED:
      'To ensure that you remain compliant, proceed to this account, and fulfill all requirements.\n',
    COMPLIANCE_STATUS_SUCCESS_MESSAGE:
      "Access Granted!<sup>*</sup> Test Sign In  Compliance Message: {{droolsMessage}}<br><br><sup>*</sup>This is not a guarantee that you will be able to print a badge at {{customerName}} changes in hospital policies-list or required documents between now and your visit could affect your compliance. <b>Don't forget to sign in and out at the facility.</b>",
    E5000: `No profile was found with this email. If you need assistance setting up a profile, please reach out to us via chat, email (${supportEmail}) or call ${contactUsPhoneNumber}.`,
  }),
);

/** Looks up what to tell the user about a failure. */
@Service()
export class ErrorConstants {
  /** Returns the message for a code such as "8252" or "SSOP_001", or an empty text if there is none. */
  handleError(code: string): string {
    // The prefixed form is tried first: "8252" finds "E8252". "E8252" first misses as "EE8252" and
    // is then found as written, like "SSOP_001". A bare "5143" finds nothing, because its two
    // texts are under "P5143" and "S5143".
    return ERRORCODELIST.get(`E${code}`) ?? ERRORCODELIST.get(code) ?? '';
  }

  /** Returns the message with exactly this key, with the first placeholder of each parameter filled in. */
  interpolateCb(key: string, parameters: readonly { key: string; value: string }[]): string {
    // Each step works on the text that the previous one returned, starting with an empty text if
    // the key is unknown. A string pattern replaces only the first match, and the name must match
    // exactly, without spaces inside the braces. The value is returned from a function because
    // "$&" in a plain replacement string would insert the matched placeholder again. A parameter
    // without a placeholder changes nothing.
    return parameters.reduce(
      (text, parameter) => text.replace(`{{${parameter.key}}}`, () => parameter.value),
      ERRORCODELIST.get(key) ?? '',
    );
  }
}
