import { RepAccount } from '../session/registration/rep-account';
import { accountOptions } from './account-options';

describe('what there is to do with an account', () => {
  const always = ['documentsPage', 'policiesPage'];
  it.each<[string, Partial<RepAccount>, string[]]>([
    [
      'registered',
      { expressRegistered: false, repRegistration: 'Completed', nsorEnabled: true },
      ['pin', 'badgingStatus', 'userRelationship', ...always, 'backgroundChecks', 'accountStatus'],
    ],
    [
      'unfinished',
      { expressRegistered: false, repRegistration: 'InComplete' },
      ['pin', 'badgingStatus', 'registration', ...always, 'accountStatus'],
    ],
    [
      'still to be paid',
      { expressRegistered: false, repRegistration: 'InComplete', vcStatusCode: 'RFPMT' },
      ['pin', 'registration', ...always, 'accountStatus'],
    ],
    [
      'without visits in person',
      { expressRegistered: true, repRegistration: 'InComplete' },
      ['pin', 'userRelationship', ...always, 'registration', 'accountStatus'],
    ],
    [
      'silent about visits in person',
      { repRegistration: 'Completed' },
      ['pin', 'userRelationship', ...always, 'accountStatus'],
    ],
  ])('%s', (_, about, actions) => {
    const options = accountOptions(about as RepAccount, false);
    expect(options.map(({ value }) => value)).toEqual(actions);
  });

  it('is little while it is inactive', () => {
    const options = accountOptions({ expressRegistered: false, nsorEnabled: true } as RepAccount, true);
    expect(options.map(({ value }) => value)).toEqual(['pin', 'accountStatus']);
  });
});
