import { supplierMenuList } from './supplier-menu-list';

const first = ['Add Accounts', 'Accounts & Plan a Visit', 'Planned Visits', 'Documents'];
const last = ['Settings', 'Customer Care', 'Credentialing Add-Ons', 'Legal'];
const nsor = 'NSOR Monitoring Service';
const messages = 'Message Center';

describe('the list of the supplier menu', () => {
  it.each<[isMonitored: boolean, hasMessages: boolean, between: string[]]>([
    [false, false, ['Policies', 'Badging']],
    [true, false, [nsor, 'Policies', 'Badging']],
    [false, true, ['Policies', 'Badging', messages]],
    [true, true, [nsor, 'Policies', messages, 'Badging']],
  ])('when monitored: %s, with messages: %s', (isMonitored, hasMessages, between) => {
    const titles = supplierMenuList(isMonitored, hasMessages).map(({ title }) => title);
    expect(titles).toEqual([...first, ...between, ...last]);
  });
});
