/*
 * Checks by table how the two readers differ: the one for sign-in only adds a default for the
 * add-on, while the one for later answers also resets what was left out.
 */
import { companyAtSignIn, companyChanges, EnhancedProfile } from './enhanced-profile';

/**
 * Omits `nonTraditionalUser` and `tierName`, which the last case sets itself.
 */
const nothing = { prepaidSupplier: false, srpEnabled: false, supplierName: '', enableMcsAddon: false };

it.each<[string, (answer: EnhancedProfile) => EnhancedProfile, EnhancedProfile, EnhancedProfile]>([
  [
    'completes a new profile',
    companyAtSignIn,
    { nonTraditionalUser: true, supplierName: 'New' },
    { nonTraditionalUser: true, supplierName: 'New', enableMcsAddon: false },
  ],
  [
    'changes the add-on alone if it tells of nothing else',
    companyChanges,
    { enableMcsAddon: true },
    { enableMcsAddon: true },
  ],
  [
    'ends whatever it leaves out',
    companyChanges,
    { nonTraditionalUser: true, tierName: 'Gold' },
    { ...nothing, nonTraditionalUser: true, tierName: 'Gold' },
  ],
])('the answer about what a company has bought %s', (_, read, answer, changes) => {
  expect(read(answer)).toEqual(changes);
});
