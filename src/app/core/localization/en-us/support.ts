/**
 * Provides the English wording for the help, customer care and chat screens. The chat-unavailable
 * text is a template: it needs supportNumber, and fillTemplate puts an empty string where that
 * field is missing, leaving "by calling ." on the screen. That sentence also repeats the 6am to
 * 8pm weekday hours of customerSupportTimings, so a change of hours has to be made in both texts,
 * while the chat hours starting at 9am are a separate entry.
 */
export const support = {
  'help.label.customerSupport': 'CUSTOMER SUPPORT',
  'help.label.cmsSupport': 'VU DIRODEVAREZIR UDUDODI SUPPORT',
  'help.label.submitSupportCase': 'Submit Support Case',
  'help.label.askAurevoAI': 'Ask AurevoAI',
  'help.label.chatWithUs': 'Chat With Us',

  'customerCare.package.upgradeLbl': 'Upgrade',
  'customerCare.package.credentialingTimeLbl': 'Credentialing Processing Time:',
  'customerCare.package.customerSupportTimings': 'Mon-Fri 6am-8pm EST',
  'customerCare.ringCentralChat.chatAvailableTimings': 'Mon-Fri 9am-8pm EST',

  'ringCentralChat.label.loadOnErrorCallBack':
    '<p>There was an error loading this page. <br>Please try again later.</p>',
  'ringCentralChat.label.availableTime':
    'Thank you for checking in with the Talmor Sentrova support team. Our live chat support is currently not available. You can contact us anytime Monday through Friday 6am to 8pm EST by calling {{it.supportNumber}}.',

  'aurevoAI.label.privacyPolicy': 'Privacy Policy',
};
