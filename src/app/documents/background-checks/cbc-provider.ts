import { inject, Service } from '@angular/core';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';

export type BackgroundCheckStatus =
  'incomplete' | 'inprogress' | 'pass' | 'disputed' | 'fail' | 'expiring' | 'expired' | 'declined';

/** The partner's ids of the states where a representative lives and works. */
export interface BgoPortalDetails {
  sorRefId?: string | number;
  sopRefId?: string | number;
}

/** The search of the sex-offender registry. */
export interface NsorScreening {
  typeCode?: string;
  /** In upper or lower case. */
  nsorStatus?: string | null;
  isNsorExpired?: boolean;
}

const alertIcon = 'alert-circle-outline';
const red = { background: 'status-bg-color-red', color: 'talmor-red' };
const green = { background: 'status-bg-color-green', color: 'talmor-green' };
const teal = { background: 'status-bg-color-teal', color: 'talmor-lightblue' };
const yellow = { background: 'status-bg-color-yellow', color: 'talmor-orange' };

const styles = new Map<string | undefined, typeof red & { name: string; icon: string }>([
  ['incomplete', { ...red, name: 'Incomplete', icon: alertIcon }],
  ['inprogress', { ...teal, name: 'In Progress', icon: alertIcon }],
  ['pass', { ...green, name: 'Meets Requirement', icon: 'checkmark-circle-outline' }],
  ['disputed', { ...red, name: 'Does Not Meet Requirements - Disputed', icon: alertIcon }],
  ['fail', { ...red, name: 'Does Not Meet Requirements', icon: alertIcon }],
  ['expiring', { ...green, name: 'Expiring', icon: 'alarm-outline' }],
  ['expired', { ...red, name: 'Expired', icon: 'stopwatch-outline' }],
  ['declined', { ...yellow, name: 'Declined - No SSN Provided', icon: alertIcon }],
]);

const styleOf = (status: string | undefined) => styles.get(status) ?? { ...green, name: 'Incomplete', icon: alertIcon };

/** Gives background check statuses their names and colours, and opens the portal of the partner who runs the checks. */
@Service()
export class CbcProvider {
  private readonly profiles = inject(LoginProfileService);
  private readonly events = inject(EventsService);
  private readonly browser = inject(InAppBrowserService);
  private readonly analytics = inject(AnalyticsService);

  getBgStatusDisplayName(status?: string): string {
    return styleOf(status).name;
  }
  getStatusBgColorClassName(status?: string): string {
    return styleOf(status).background;
  }
  getStatusIconName(status?: string): string {
    return styleOf(status).icon;
  }
  getStatusIconColor(status?: string): string {
    return styleOf(status).color;
  }

  /** What the portal is told about a criminal background check, as analytics parameters. */
  portalParameters({ sorRefId, sopRefId }: BgoPortalDetails = {}) {
    const { cbcFlowId: FlowID, bgoCompanyId: CompanyID } = environment;
    return { FlowID, CompanyID, ...this.user(), LS: sorRefId || 'NA', WS: sopRefId || 'NA' };
  }

  /** Unless `bare` is set, the address tells the portal who the user is and which check to start. */
  goToBgoPortal({ sorRefId, sopRefId }: BgoPortalDetails = {}, bare = false): void {
    const { cbcFlowId, bgoCompanyId, bgoPortalUrl } = environment;
    const { ReferenceID, email } = this.user();
    const states = sorRefId && sopRefId ? `&LS=${sorRefId}&WS=${sopRefId}` : '';
    const query = `FlowID=${cbcFlowId}&CompanyID=${bgoCompanyId}&ReferenceID=${ReferenceID}&email=${email}${states}`;
    this.open(bare ? bgoPortalUrl : `${bgoPortalUrl}?${query}`);
  }

  /** The portal starts with the screening if it is due. `screen` is the screen that the user leaves, for analytics. */
  goToNsorPortal({ typeCode, nsorStatus, isNsorExpired }: NsorScreening, screen: 'details' | 'ack'): void {
    const { nsorFlowId, bgoCompanyId, bgoPortalUrl } = environment;
    const { ReferenceID, email } = this.user();
    const isDue = isNsorExpired || nsorStatus?.toLowerCase() === 'incomplete';
    const flow = isDue ? `&FlowID=${nsorFlowId}` : '';
    const bgoUrl = `${bgoPortalUrl}?CompanyID=${bgoCompanyId}&ReferenceID=${ReferenceID}&email=${email}${flow}`;
    this.analytics.trackRequestEvent(`${screen}_backgroundOnlineUrl`, { typeCode, status: nsorStatus, bgoUrl });
    this.open(bgoUrl);
  }

  /** Opens the partner's report about a representative for hospital staff. */
  openReport({ typeCode, cbcStatus: status }: { typeCode?: string; cbcStatus?: string | null }): void {
    const { bgoCompanyId, bgoPortalUrl } = environment;
    const bgoUrl = `${bgoPortalUrl}?CompanyID=${bgoCompanyId}&ReferenceID=${this.user().ReferenceID}`;
    this.analytics.trackRequestEvent('provider_cbc_reportURL', { typeCode, status, bgoUrl });
    this.open(encodeURI(bgoUrl));
  }

  private user() {
    const { oid: ReferenceID, userId = '' } = this.profiles.getLoginUserProfile();
    return { ReferenceID, email: encodeURIComponent(userId) };
  }

  private open(address: string): void {
    // The session needn't be refreshed when the user returns from the browser.
    this.events.publish('supplier:openHyperlink', true);
    const options =
      'location=no,clearcache=yes,clearsessioncache=yes,toolbar=yes,enableViewportScale=yes,hardwareback=no,hidden=yes';
    this.browser.launchBrowser(address, '_system', options);
  }
}
