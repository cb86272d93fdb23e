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

/**
 * Returns the menu of a representative, with entries for background checks and for messages if the user has them.
 * Entries that are already in the menu (`before`) keep their place when another one is added.
 */
export function supplierMenuList(isMonitored: boolean, hasMessages: boolean, before = always): readonly MenuEntry[] {
  const offers = [
    { entry: backgroundChecks, isOffered: isMonitored, index: 4 },
    { entry: messageCenter, isOffered: hasMessages, index: 6 },
  ];
  const entries = before.filter((entry) => !offers.some((offer) => offer.entry === entry && !offer.isOffered));
  for (const { entry, isOffered, index } of offers) {
    if (isOffered && !entries.includes(entry)) entries.splice(index, 0, entry);
  }
  return entries;
}
