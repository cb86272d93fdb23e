/*
 * Checks which options `accountOptions` returns and in which order, with a table for active
 * accounts and a separate test for an inactive one.
 */
import { RepAccount } from '../session/registration/rep-account';
import { accountOptions } from './account-options';

describe('the actions for an account', () => {
  // Every active account gets these two, next to each other, so the rows spread them into the
  // middle of the expected order.
  const always = ['documentsPage', 'policiesPage'];
  it.each<[string, Partial<RepAccount>, string[]]>([
    [
      'that is registered',
      { expressRegistered: false, repRegistration: 'Completed', nsorEnabled: true },
      ['pin', 'badgingStatus', 'userRelationship', ...always, 'backgroundChecks', 'accountStatus'],
    ],
    [
      'with an incomplete registration',
      { expressRegistered: false, repRegistration: 'InComplete' },
      ['pin', 'badgingStatus', 'registration', ...always, 'accountStatus'],
    ],
    [
      'that is not paid yet',
      { expressRegistered: false, repRegistration: 'InComplete', vcStatusCode: 'RFPMT' },
      ['pin', 'registration', ...always, 'accountStatus'],
    ],
    [
      'for offsite work only',
      { expressRegistered: true, repRegistration: 'InComplete' },
      ['pin', 'userRelationship', ...always, 'registration', 'accountStatus'],
    ],
    [
      'without a flag for offsite work',
      { repRegistration: 'Completed' },
      ['pin', 'userRelationship', ...always, 'accountStatus'],
    ],
  ])('%s', (_, about, actions) => {
    // The cast lets a row leave out fields. A missing `expressRegistered` is neither true nor
    // false, so the last row gets neither 'badgingStatus' nor the offsite 'registration'.
    const options = accountOptions(about as RepAccount, false);
    expect(options.map(({ value }) => value)).toEqual(actions);
  });

  it('that is inactive are only to plan a visit and to activate it', () => {
    // `nsorEnabled` is set to show that an inactive account gets no 'backgroundChecks' even then.
    const options = accountOptions({ expressRegistered: false, nsorEnabled: true } as RepAccount, true);
    expect(options.map(({ value }) => value)).toEqual(['pin', 'accountStatus']);
  });
});
