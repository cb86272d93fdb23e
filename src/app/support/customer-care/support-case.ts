import { environment } from '../../../environments/environment';
import { UserProfile } from '../../core/profile/user-profile';

/** The address of the support form, with the user's details filled in. */
export function supportCaseAddress({ firstName, lastName, userId, workPhone }: Partial<UserProfile>): string {
  // The form expects this company for every user.
  const fields = { cfn: firstName, cln: lastName, cem: userId, cmp: 'Talmor', cph: workPhone };
  const known = Object.entries(fields).filter(([, value]) => value);
  return environment.nvdSupportUrl + known.map(([name, value]) => `&${name}=${encodeURIComponent(value!)}`).join('');
}
