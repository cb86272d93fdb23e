import { MenuEntry } from '../../kit/menu-frame/menu-frame.component';

export const supplierMenuList: readonly MenuEntry[] = [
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

/** The list with the monitoring of the user's background, or without it. */
export function withBackgroundChecks(list: readonly MenuEntry[], isMonitored: boolean): readonly MenuEntry[] {
  const entry = { title: 'NSOR Monitoring Service', url: '/supplier-menu/background-checks', ionIcon: 'pulse' };
  return isMonitored ? inserted(list, entry, 4) : without(list, entry);
}

/** The list with the message center, or without it. */
export function withMessageCenter(list: readonly MenuEntry[], isOffered: boolean): readonly MenuEntry[] {
  const entry = { title: 'Message Center', url: '/supplier-menu/inAppMsg', ionIcon: 'mail' };
  return isOffered ? inserted(list, entry, 6) : without(list, entry);
}

/** An entry that is there already stays where it is. */
function inserted(list: readonly MenuEntry[], entry: MenuEntry, index: number): readonly MenuEntry[] {
  const isThere = list.some(({ title }) => title === entry.title);
  return isThere ? list : [...list.slice(0, index), entry, ...list.slice(index)];
}

function without(list: readonly MenuEntry[], entry: MenuEntry): readonly MenuEntry[] {
  return list.filter(({ title }) => title !== entry.title);
}
