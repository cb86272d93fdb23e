/*
 * Checks which cards a representative is offered, in which order, and which one is chosen at
 * first. Each case gives the card details and the role, and the offered values are compared as a
 * whole list, so a duplicate or a wrong order fails.
 */
import { UserProfile } from '../../core/profile/user-profile';
import { CardDetails, CardProfile } from '../cards';
import { paymentOptions } from './payment-options';

const card = (oid: string, userOid: string, about: Partial<CardProfile> = {}) =>
  ({ oid, userOid, cardCategory: 'INDIVIDUAL', primaryCard: true, ...about }) as CardProfile;
const primary = card('A', 'REP1');
const secondary = card('B', 'REP1', { primaryCard: false });
const corporate = (userOid: string) => card('C', userOid, { cardCategory: 'CORPORATE' });
const company = { corporateCardRegistered: true, cardProfileOid: 'C' };

// With both a primary and a secondary card there is no room for a new one, so "Primary" is missing
// in the third case. There B comes first because the list's order counts, not the primary flag.
it.each<[string, CardDetails, boolean, string[], string]>([
  ['only a new card', {}, false, ['Primary'], 'Primary'],
  ['their own card', { cardList: [primary] }, false, ['A', 'Primary'], 'A'],
  ['their two cards', { cardList: [secondary, primary] }, false, ['B', 'A'], 'B'],
  ["the company's card", { ...company, cardList: [primary, corporate('REP9')] }, false, ['C', 'A', 'Primary'], 'C'],
  ["the company's unlisted card", { ...company, cardList: [primary] }, false, ['C', 'A', 'Primary'], 'A'],
  ['the company card that they manage', { ...company, cardList: [corporate('REP1')] }, true, ['C', 'Primary'], 'C'],
])('a representative can pay with %s', (_, details, isAdmin, options, first) => {
  // Without this role, the last case would offer card C twice: as the company's and as the user's
  // own.
  const userAuthorities = isAdmin ? [{ role: 'ROLE_ADMIN_PROGRAM_CHANGE' }] : [];
  const profile: Partial<UserProfile> = { oid: 'REP1', userAuthorities };
  const offered = paymentOptions(details, profile);
  expect([offered.options.map(({ value }) => value), offered.first]).toEqual([options, first]);
});
