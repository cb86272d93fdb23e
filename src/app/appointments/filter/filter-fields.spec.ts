/*
 * Checks the way from a list's criteria to the values of a filter and back, and the rules by which
 * the days must fit together. A day such as "12/31/2024" is held as "2024-12-31" while it is
 * edited. The sample fields include all four kinds of day, because objectionTo looks up each of
 * them.
 */
import { criteriaOf, FilterField, objectionTo, valuesOf } from './filter-fields';

const fields: FilterField[] = [
  { name: 'subject', label: '' },
  { name: 'startDate', label: '', day: 'start' },
  { name: 'endDate', label: '', day: 'end' },
  { name: 'from', label: '', day: 'createdFrom' },
  { name: 'to', label: '', day: 'createdTo' },
];

describe('A filter', () => {
  it('reads only its own fields from the criteria, and returns all of them', () => {
    const values = valuesOf(fields, { startDate: '12/31/2024', searchString: 'north', startIndex: '0' });
    expect(values).toEqual({ subject: '', startDate: '2024-12-31', endDate: '', from: '', to: '' });
    expect(criteriaOf(fields, values)).toEqual({ ...values, startDate: '12/31/2024' });
  });

  it.each([
    [{}, undefined],
    [{ startDate: '2024-12-31' }, undefined],
    [{ startDate: '2024-12-31', endDate: '2025-01-01' }, undefined],
    [{ startDate: '2024-12-31', endDate: '2024-12-31', from: '2024-01-01', to: '2024-01-01' }, undefined],
    [{ startDate: '2025-01-01', endDate: '2024-12-31', to: '2024-12-31' }, 'appointmentDateValidation'],
    [{ to: '2024-12-31' }, 'createdOnFromIsRequired'],
    [{ from: '2024-12-31' }, 'createdOnToIsRequired'],
    [{ from: '2025-01-01', to: '2024-12-31' }, 'createdDateValidation'],
  ])('objects to %j: %s', (days, objection) => {
    // Starts from empty fields, so that each case names only the days that it sets.
    const key = objectionTo(fields, { ...valuesOf(fields, {}), ...days });
    // Compares just the last part of the key; without an objection, both sides are undefined.
    expect(key?.split('.').at(-1)).toBe(objection);
  });
});
