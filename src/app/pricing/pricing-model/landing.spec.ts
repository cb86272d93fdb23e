/*
 * Checks the order of the tiers from the unsorted input 2, 4, 1, 3: with 1 and 4 eligible, plan 4
 * is the largest, so its group leads, giving 1, 4, 2, 3.
 */
import { TierPlan } from '../../session/registration/registration-status';
import { tiersInOrder } from './landing';

describe('the tier plans', () => {
  const tiers = (eligible: number[]) =>
    [2, 4, 1, 3].map((tierSeq) => ({ tierSeq, eligible: eligible.includes(tierSeq) }) as TierPlan);

  it.each([
    [
      [3, 4],
      [3, 4, 1, 2],
    ],
    [
      [1, 2],
      [3, 4, 1, 2],
    ],
    [
      [1, 2, 3, 4],
      [1, 2, 3, 4],
    ],
    [
      [1, 4],
      [1, 4, 2, 3],
    ],
    [[], [1, 2, 3, 4]],
  ])('with %j eligible are sorted as %j', (eligible, order) => {
    expect(tiersInOrder(tiers(eligible)).map(({ tierSeq }) => tierSeq)).toEqual(order);
  });
});
