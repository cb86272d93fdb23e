/*
 * Runs RepLookup.open for four representatives in a row against scripted answers and checks the
 * modals and messages that result; a complete lookup takes two answers, first the ids, then the
 * person, so the seven answers split into two, two, two and one.
 */
import { TestBed } from '@angular/core/testing';
import { answered, fakes } from '../../testing/fakes';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Modals } from '../core/ui/overlays/modals';
import { RepLookup } from './rep-lookup';

it("opens a representative's details, or shows an error if the record is incomplete", async () => {
  const fake = fakes('/appointments');
  fake.answers = [
    answered({ userDetails: { vendorOid: 'VEN1', userOid: 'REP1' } }),
    answered({
      userDetails: { firstName: 'Priya', lastName: 'Nair', workPhone: '1', userId: 'priya', legalName: 'Co' },
    }),
    // The server knows less about the next representative.
    answered({ userDetails: { userOid: 'REP2' } }),
    answered({ userDetails: { firstName: 'Tomas', userId: 'tomas' } }),
    answered({ userDetails: {} }),
    answered({ userDetails: { firstName: 'Wren', userId: 'wren' } }),
    { end: 'offline' },
  ];
  TestBed.configureTestingModule({ providers: fake.providers });
  TestBed.inject(Modals).closeTop = () => Promise.resolve();
  // The customerOid comes from this profile, not from an answer, so CUS1 must turn up in both
  // modals.
  TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'sam', customerOid: 'CUS1' });
  // Awaited one by one, because the lookups draw on the same list of answers and would mix them up
  // in parallel.
  for (const oid of ['VR1', 'VR2', 'VR3', 'VR4']) await TestBed.inject(RepLookup).open(oid);

  const priya = { firstName: 'Priya', lastName: 'Nair', workPhone: '1', userId: 'priya', legalName: 'Co' };
  const tomas = { firstName: 'Tomas', lastName: '', workPhone: '', userId: 'tomas', legalName: '' };
  const modal = (selectedRepDetails: object) => [
    'modal',
    { selectedRepDetails: { customerOid: 'CUS1', ...selectedRepDetails }, routerNavigation: '/appointments' },
  ];
  // The alert is for VR3, whose first answer has no userOid. VR4 ends at its first request and
  // adds nothing here.
  expect(fake.steps.filter((step) => !String(step).startsWith('get '))).toEqual([
    modal({ repOid: 'VR1', vendorOid: 'VEN1', userOid: 'REP1', ...priya }),
    modal({ repOid: 'VR2', vendorOid: '', userOid: 'REP2', ...tomas }),
    // The last request has failed, and has told the user itself.
    'Something went wrong. Please try again later.',
  ]);
});
