/*
 * Checks the rules for the comma-separated keys of a series and for the days on which a vaccine
 * type fits. The series in these tables have three doses, the default of `subdescription`.
 */
import { isNextDoseOpen, isTypeOfItsTime, withNewDose } from './dose-series';

const series = (documentMongoKey: string, attachmentCount: number, subdescription = '3') => ({
  documentMongoKey,
  attachmentCount,
  subdescription,
  docSeriesType: 'A',
});

describe('a new dose of a series', () => {
  // Index 2 on "A" is cut to 1, the end of the list, so no gap arises: "A,K".
  it.each([
    ['', 0, 'K', 'K,K,K'],
    ['A', 1, 'A,K', 'A,K,K'],
    ['A,B', 1, 'A,K', 'A,K,K'],
    ['A,,C', 1, 'A,K,C', 'A,K,C'],
    ['A,,', 1, 'A,K,', 'A,K,K'],
    ['A', 2, 'A,K', 'A,K,K'],
  ])('added to "%s" at index %i gives "%s", and "%s" for the entire series', (stored, dose, single, entire) => {
    expect(withNewDose(series(stored, dose), 'K', false)).toBe(single);
    expect(withNewDose(series(stored, dose), 'K', true)).toBe(entire);
  });

  // In the last row the next index is 3, which equals the number of doses, so nothing is left to
  // prove.
  it.each([
    ['', 0, true],
    ['A,,C', 0, true],
    ['A,B', 0, false],
    ['A,B', 2, false],
  ])('added to "%s" at index %i may prove further doses: %s', (stored, dose, expected) => {
    expect(isNextDoseOpen(series(stored, dose))).toBe(expected);
  });

  // The first day of the new period already belongs to bivalent vaccines, and a description with
  // neither word fits either way.
  it.each([
    ['Pfizer monovalent', '2023-03-31', true],
    ['Pfizer monovalent', '2023-04-01', false],
    ['Pfizer bivalent', '2023-03-31', false],
    ['Pfizer bivalent', '2023-04-01', true],
    ['Hepatitis B', '2023-04-01', true],
  ])('of %s on %s fits the time when the vaccine was in use: %s', (description, day, expected) => {
    expect(isTypeOfItsTime({ code: '', subdescription: '', description }, day)).toBe(expected);
  });
});
