import { UserProfile } from '../../core/profile/user-profile';
import { MenuEntry } from '../../kit/menu-frame/menu-frame.component';

/** Returns the menu of hospital staff. Some entries depend on what the hospital uses. */
export function providerMenuList({
  buyerCheckpointEnabled,
  custEnableApptRequest,
}: Partial<UserProfile>): readonly MenuEntry[] {
  const page = (title: string, path: string, ionIcon: string) => ({ title, url: `/provider-menu/${path}`, ionIcon });
  return [
    page('Badging History', 'badging-history', 'list-outline'),
    {
      title: 'Appointments',
      children: [
        page('Create Appointment', 'create-appointment/1', 'create'),
        page('Appointments', 'appointments/1', 'calendar'),
        ...(custEnableApptRequest ? [page('Manage Requests', 'manage-appointments/1', 'cog')] : []),
      ],
    },
    page('Alerts', 'badging-alerts', 'notifications'),
    page('Rep Search', 'rep-search', 'search'),
    ...(buyerCheckpointEnabled ? [page('Checkpoint', 'scan-rep', 'checkmark-circle-outline')] : []),
    page('Settings', 'settings', 'settings'),
    page('Customer Care', 'help', 'help-circle'),
    page('Legal', 'legal', 'documents'),
  ];
}
