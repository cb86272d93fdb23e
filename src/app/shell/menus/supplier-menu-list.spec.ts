import { supplierMenuList, withBackgroundChecks, withMessageCenter } from './supplier-menu-list';

const first = ['Add Accounts', 'Accounts & Plan a Visit', 'Planned Visits', 'Documents'];
const last = ['Settings', 'Customer Care', 'Credentialing Add-Ons', 'Legal'];
const nsor = 'NSOR Monitoring Service';
const messages = 'Message Center';

describe('the list of the supplier menu', () => {
  it.each<[changes: string, between: string[]]>([
    ['', ['Policies', 'Badging']],
    ['+nsor', [nsor, 'Policies', 'Badging']],
    ['+messages', ['Policies', 'Badging', messages]],
    ['+nsor +messages', [nsor, 'Policies', messages, 'Badging']],
    ['+messages +nsor', [nsor, 'Policies', 'Badging', messages]],
    ['+nsor +messages +nsor +messages', [nsor, 'Policies', messages, 'Badging']],
    ['+nsor +messages -nsor', ['Policies', messages, 'Badging']],
    ['+nsor +messages -messages', [nsor, 'Policies', 'Badging']],
    ['-nsor -messages', ['Policies', 'Badging']],
  ])('after "%s"', (changes, between) => {
    const list = changes
      .split(' ')
      .filter(Boolean)
      .reduce(
        (entries, change) =>
          (change.endsWith('nsor') ? withBackgroundChecks : withMessageCenter)(entries, change[0] === '+'),
        supplierMenuList,
      );
    expect(list.map(({ title }) => title)).toEqual([...first, ...between, ...last]);
  });
});
