import { RepRequirement } from '../../documents/rep-requirement';
import { requirementGroups } from './requirement-groups';

const nsor = { backgroundCheckDoc: true, backgroundCheckType: 'NSOR', requiredDoc: 'true' };

it.each<[string, RepRequirement, string]>([
  ['a required document', { requiredDoc: 'true', backgroundCheckType: '' }, 'required 1'],
  ['an optional one', { requiredDoc: 'false' }, 'optional 1'],
  ['one that is neither', { requiredDoc: 'TRUE' }, ''],
  ['a criminal background check', { ...nsor, backgroundCheckType: 'CBC' }, 'required 1'],
  ['a check of the registry', { ...nsor, docStatus: 'Incomplete' }, 'title 1'],
  ['one that has not begun', nsor, 'title 0'],
  ['one that is no check', { ...nsor, backgroundCheckDoc: false }, ''],
])('%s stands in its group', (_, requirement, group) => {
  const groups = requirementGroups([requirement]).map(({ head, rows }) => `${head.split('.').at(-1)} ${rows.length}`);
  expect(groups.join()).toBe(group);
});
