/*
 * Checks which group a single requirement ends up in, by calling the grouping function with one
 * requirement per case and comparing a short summary of the result.
 */
import { RepRequirement } from '../../documents/rep-requirement';
import { requirementGroups } from './requirement-groups';

const nsor = { backgroundCheckDoc: true, backgroundCheckType: 'NSOR', requiredDoc: 'true' };

it.each<[string, RepRequirement, string]>([
  ['a required document', { requiredDoc: 'true', backgroundCheckType: '' }, 'required 1'],
  ['an optional document', { requiredDoc: 'false' }, 'optional 1'],
  ['a document that is neither', { requiredDoc: 'TRUE' }, ''],
  ['a criminal background check', { ...nsor, backgroundCheckType: 'CBC' }, 'required 1'],
  ['a registry check', { ...nsor, docStatus: 'Incomplete' }, 'title 1'],
  ['a registry check that has not begun', nsor, 'title 0'],
  ['a registry document that is no check', { ...nsor, backgroundCheckDoc: false }, ''],
])('%s is listed in the right group', (_, requirement, group) => {
  // Sums up each group as the last part of its key and its row count: `repDetails.label.required`
  // with one row becomes "required 1". No groups give an empty string.
  const groups = requirementGroups([requirement]).map(({ head, rows }) => `${head.split('.').at(-1)} ${rows.length}`);
  expect(groups.join()).toBe(group);
});
