import { isAccountRegistrationCompleted, RepAccount } from '../session/registration/rep-account';

export type AccountActionKey =
  | 'pin'
  | 'badgingStatus'
  | 'userRelationship'
  | 'registration'
  | 'documentsPage'
  | 'policiesPage'
  | 'backgroundChecks'
  | 'accountStatus';

export interface AccountOption {
  value: AccountActionKey;
  /** The key of the option's text. */
  text: string;
  /** The name of the analytics event. */
  event?: string;
}

/**
 * Returns the options for an account, in the order in which they are shown. An inactive account offers a visit too, but
 * the user is then told to activate it first.
 */
export function accountOptions(account: RepAccount, isInactive: boolean): AccountOption[] {
  const { expressRegistered, vcStatusCode, nsorEnabled } = account;
  const visit: AccountOption = { value: 'pin', text: 'badging.label.planaVisit', event: 'Account_Plan_a_Visit' };
  if (isInactive) {
    return [
      visit,
      { value: 'accountStatus', text: 'badging.label.activateAccount', event: 'Account_Activate_Account' },
    ];
  }
  const options: (AccountOption | false)[] = [
    visit,
    expressRegistered === false &&
      vcStatusCode !== 'RFPMT' && {
        value: 'badgingStatus',
        text: 'background.label.badgingStatus',
        event: 'Account_Badging_Status',
      },
    isAccountRegistrationCompleted(account)
      ? { value: 'userRelationship', text: 'accounts.label.userRelationship', event: 'Account_User_Relationship' }
      : { value: 'registration', text: 'accounts.label.completeRegistration', event: 'Account_Complete_Registration' },
    { value: 'documentsPage', text: 'accounts.label.viewDocuments' },
    { value: 'policiesPage', text: 'accounts.label.acknowledgePolicies', event: 'Account_Acknowledge_Policies' },
    nsorEnabled === true && {
      value: 'backgroundChecks',
      text: 'nsorMonitoringService.label.title',
      event: 'Account_Background_Check',
    },
    expressRegistered === true && { value: 'registration', text: 'accounts.label.completeForOnsite' },
    { value: 'accountStatus', text: 'accounts.label.inactivateAccount', event: 'Account_Inactivate_Account' },
  ];
  return options.filter((option) => option !== false);
}
