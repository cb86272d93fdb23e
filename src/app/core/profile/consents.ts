/*
 * Builds the HTML that users read before they go to a partner's site. Three functions return a
 * consent: each puts its own paragraphs and a numbered list of acknowledgements into one block,
 * and the list mixes shared sentences with its own. The fourth returns only a descriptive
 * paragraph. Everything is joined as HTML without escaping, so a value that arrives at run time
 * has to be escaped before it goes in, as the course's time is.
 */
import { environment } from '../../../environments/environment';
import { addons } from '../localization/en-us/addons';
import { escapeHtml } from '../localization/escape-html';

/**
 * These go into href attributes as they are, so they must not contain a double quote, which would
 * end the attribute.
 */
const { termsOfUse, servicePackageTermsUrl, mobileHealthQuickGuideUrl, mobileHealthFaqUrl } = environment;

/**
 * Must stand above the shared sentences, because "arbitration" uses it as soon as the module
 * loads.
 */
const termsLink = `<a href="${termsOfUse}">Sentrova Terms of Use</a>`;

// Acknowledgements that several partners' texts share.
const leaving =
  "You are leaving the Sentrova Credentialing site for the partner's site, which the partner manages under its own terms and conditions.";
const noControl =
  "Talmor does not control or guarantee the accuracy, legality, relevance, timeliness or completeness of the information on the partner's site.";
const noWarranties =
  "Talmor and its affiliates are not responsible for the partner's site or services, and disclaim all express or implied warranties about them.";
/**
 * Contains a link, so this sentence is HTML and not plain text. Escaping it would show the tags to
 * the user.
 */
const arbitration = `Under the ${termsLink}, any dispute with Talmor about the Sentrova Credentialing site is resolved by arbitration on an individual basis.`;
const ownRisk =
  "You use the partner's site and services at your own risk, and Talmor and its affiliates are not liable for any direct or indirect loss arising from that use.";

/** What to agree to before a training course opens on the partner's site. */
export function getCourseAdditionalInformationMessage(course: {
  daysRemaining?: number | null;
  expiryDays: number;
}): string {
  // Uses expiryDays when daysRemaining is null, missing or 0: null with an expiryDays of 30 gives
  // "30 days".
  const days = course.daysRemaining || course.expiryDays;
  // Escaped although the type says number, since a string can still arrive at run time and would
  // go into the HTML as markup. Only 1 or less gives "day". The finished text is used twice in the
  // first paragraph, so both places agree.
  const time = escapeHtml(`${days} ${days > 1 ? 'days' : 'day'}`);
  return block(
    `<p><b>You will have ${time} to complete this course once it's launched</b>. After ${time}, the course will expire and will have to be repurchased.</p>`,
    "<p>By choosing <b>Confirm</b>, you authorize Talmor to send your full name, a unique user ID and information about the courses you purchased to our training partner, and to redirect you to the partner's site. You also authorize the partner to report to Talmor when you start and when you complete a course.</p>",
    `<p>Your purchase is governed by the ${termsLink} and the <a href="${servicePackageTermsUrl}">Service Package Terms</a>. The partner's own terms govern its site and the way it handles your personal information.</p>`,
    '<p><b>Access to a course you have ordered has an expiration date. See the Service Package Terms.</b></p>',
    '<p>By choosing <b>Confirm</b>, you acknowledge that:</p>',
    numbered(leaving, noControl, noWarranties, arbitration, ownRisk),
    `<p class="ion-text-end">Click 'Confirm' to proceed.</p>`,
  );
}

/** What to agree to before the occupational-health partner's site opens. */
export function getMobileHealthAckMessage(): string {
  // This list extends noWarranties with a sentence about a referral fee. The addition stays here
  // rather than in the shared constant, because the background-check text uses the same constant
  // and says that no payment is received.
  return block(
    '<p>By choosing <b>Continue</b>, you authorize Talmor to redirect you to the site of our occupational-health partner, Mobile Health Management Services, Inc. ("Mobile Health"). There you will be asked for your authorization, your personal information and payment, so that the partner can schedule and carry out your screenings. <b>For your security and privacy, please do not upload or email any further personal or card information to Talmor or Sentrova Credentialing.</b></p>',
    '<p>By clicking the button, you acknowledge that:</p>',
    numbered(
      leaving,
      noControl,
      `${noWarranties} Talmor may receive a referral fee from the partner, but does not require you to use the partner's services and offers them only as a convenience.`,
      'Any payments you make and any information you give to the partner are between you and the partner, and any issues with them are to be resolved with the partner directly.',
      arbitration,
      ownRisk,
    ),
  );
}

/** What to agree to before the background-check partner's site opens. */
export function getBgoCbcDisclaimerAckMessage(): string {
  // The button's label is read from the English texts and not through LocalizationService, so a
  // change of locale doesn't affect it here. Changing the label there changes this sentence too.
  // Unlike the other two consents, the list leaves out noControl.
  return block(
    `<p>By choosing <b>${addons['background.label.gotoBackgroundsOnline']}</b>, you authorize Talmor to send your full name, email address, state of residence and other relevant details to our background-check partner, Backgrounds Online, and to redirect you to the partner's site. There you will be asked for your authorization and personal information. For your security and privacy, please do not upload or email any further personal information or screening details to Talmor or Sentrova Credentialing.</p>`,
    '<p>You will be notified when your screening is complete. Your Sentrova Credentialing profile will then show your compliance status as "Meets Requirements" or "Does Not Meet Requirements". This status is made available to the health system and may be seen by your employer. "Does Not Meet Requirements" will result in denial of entry to health system facilities. You can dispute incorrect results within 5 business days of the notification.</p>',
    '<p>By clicking the button, you acknowledge that:</p>',
    numbered(
      leaving,
      noWarranties,
      'Any information you give and any payments you make to the partner are between you and the partner. Talmor and its affiliates receive no payment from the partner for its site or services.',
      arbitration,
      ownRisk,
    ),
  );
}

/** What the occupational-health partner offers. */
export function getMobileHealthDescription(): string {
  // Returns a bare paragraph without the block around it, as there is nothing here to agree to.
  return `<p>We've teamed up with Mobile Health to streamline access to occupational health services. From new hire screenings to annual compliance tests, you can easily schedule and obtain the necessary vaccines, drug panels, titer tests for proof of immunity, and more! Upload your documentation to the corresponding requirements in your Sentrova profile once completed. A quick guide to scheduling services can be found <a href="${mobileHealthQuickGuideUrl}">here</a> and FAQs can be found <a href="${mobileHealthFaqUrl}">here</a>.</p>`;
}

/** Joins the parts without line breaks, which an alert would show as empty lines. */
function block(...parts: string[]): string {
  // The class aligns the text to the start, and a paragraph can override it with its own, as the
  // last one of the course consent does.
  return `<div class="ion-text-start">${parts.join('')}</div>`;
}

/**
 * The order of the arguments gives the numbers that the user sees.
 */
function numbered(...acknowledgements: string[]): string {
  // Each text is inserted as HTML, which keeps the link in "arbitration" working.
  return `<ol>${acknowledgements.map((text) => `<li><p>${text}</p></li>`).join('')}</ol>`;
}
