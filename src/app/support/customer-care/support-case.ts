import { environment } from '../../../environments/environment';
import { UserProfile } from '../../core/profile/user-profile';

/** The support site's form, with what is known of the user filled in. */
export function supportCaseAddress({ firstName, lastName, userId, workPhone }: Partial<UserProfile>): string {
  // The form knows everybody's company by this name.
  const fields = { cfn: firstName, cln: lastName, cem: userId, cmp: 'Talmor', cph: workPhone };
  const known = Object.entries(fields).filter(([, value]) => value);
  return environment.nvdSupportUrl + known.map(([name, value]) => `&${name}=${encodeURIComponent(value!)}`).join('');
}
