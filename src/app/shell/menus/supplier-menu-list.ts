import { MenuEntry } from '../../kit/menu-frame/menu-frame.component';

const always: readonly MenuEntry[] = [
  { title: 'Add Accounts', url: '/supplier-menu/add-account', ionIcon: 'add-circle' },
  { title: 'Accounts & Plan a Visit', url: '/supplier-menu/accounts', ionIcon: 'medkit' },
  { title: 'Planned Visits', url: '/supplier-menu/planned-visit', ionIcon: 'walk' },
  { title: 'Documents', url: '/supplier-menu/documents', ionIcon: 'cloud' },
  { title: 'Policies', url: '/supplier-menu/policies-list', ionIcon: 'create' },
  { title: 'Badging', url: '/supplier-menu/badging', ionIcon: 'list-outline' },
  { title: 'Settings', url: '/supplier-menu/settings', ionIcon: 'settings' },
  { title: 'Customer Care', url: '/supplier-menu/help', ionIcon: 'help-circle' },
  { title: 'Credentialing Add-Ons', url: '/supplier-menu/extras-landing', ionIcon: 'briefcase' },
  { title: 'Legal', url: '/supplier-menu/legal', ionIcon: 'documents' },
];

const backgroundChecks: MenuEntry = {
  title: 'NSOR Monitoring Service',
  url: '/supplier-menu/background-checks',
  ionIcon: 'pulse',
};
const messageCenter: MenuEntry = { title: 'Message Center', url: '/supplier-menu/inAppMsg', ionIcon: 'mail' };

/** What a representative can open, by whether their background is monitored and messages are offered to them. */
export function supplierMenuList(isMonitored: boolean, hasMessages: boolean): readonly MenuEntry[] {
  const entries = [...always];
  if (isMonitored) entries.splice(4, 0, backgroundChecks);
  if (hasMessages) entries.splice(6, 0, messageCenter);
  return entries;
}
