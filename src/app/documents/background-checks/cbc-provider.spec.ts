/*
 * Checks how background check statuses become names and style classes, and which portal addresses
 * are opened. The provider and the login profile are real, while the in-app browser is replaced by
 * a recorder whose entries are compared as exact text. The flow and company ids come from the
 * environment, so the expected queries hold only for its values.
 */
import { TestBed } from '@angular/core/testing';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { BgoPortalDetails, CbcProvider, NsorScreening } from './cbc-provider';

describe('CbcProvider', () => {
  let opened: string[];
  let checks: CbcProvider;

  beforeEach(() => {
    opened = [];
    // Joins target and address so that one comparison covers both; the browser options, a third
    // argument, are ignored.
    const launchBrowser = (url: string, target: string) => opened.push(`${target} ${url}`);
    TestBed.configureTestingModule({ providers: [{ provide: InAppBrowserService, useValue: { launchBrowser } }] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann+lee@x.example', oid: 'REP1' });
    checks = TestBed.inject(CbcProvider);
  });

  // The lookup is case-sensitive: "PASS" misses the entry for "pass" and gets the same fallback as
  // undefined, a green "Incomplete", whereas "incomplete" itself is red.
  it.each([
    ['pass', 'Meets Requirement', 'status-bg-color-green', 'talmor-green'],
    ['declined', 'Declined - No SSN Provided', 'status-bg-color-yellow', 'talmor-orange'],
    ['incomplete', 'Incomplete', 'status-bg-color-red', 'talmor-red'],
    ['PASS', 'Incomplete', 'status-bg-color-green', 'talmor-green'],
    [undefined, 'Incomplete', 'status-bg-color-green', 'talmor-green'],
  ])('shows the status "%s" as "%s"', (status, name, background, color) => {
    expect(checks.getBgStatusDisplayName(status)).toBe(name);
    expect(checks.getStatusBgColorClassName(status)).toBe(background);
    expect(checks.getStatusIconColor(status)).toBe(color);
  });

  const who = '?FlowID=100&CompanyID=153&ReferenceID=REP1&email=ann%2Blee%40x.example';
  // The states are added only as a pair, so "NY" alone adds neither LS nor WS. "NA" counts as a
  // value because it is a non-empty string.
  it.each<[BgoPortalDetails | undefined, boolean, string]>([
    [undefined, false, who],
    [{ sorRefId: 'NY' }, false, who],
    [{ sorRefId: 'NA', sopRefId: 'NA' }, false, `${who}&LS=NA&WS=NA`],
    [{ sorRefId: 'NY', sopRefId: 'NJ' }, true, ''],
  ])('opens the portal for %j (bare: %s) with the query "%s"', (details, bare, query) => {
    checks.goToBgoPortal(details, bare);
    expect(opened).toEqual([`_system https://portal.background.example/home${query}`]);
  });

  // Expiry alone makes a screening due, even after "pass"; the status is compared in lower case.
  it.each<[NsorScreening, string]>([
    [{ nsorStatus: 'INCOMPLETE' }, '&FlowID=88'],
    [{ nsorStatus: 'pass', isNsorExpired: true }, '&FlowID=88'],
    [{ nsorStatus: 'inprogress', isNsorExpired: false }, ''],
  ])('starts a screening in the portal only if it is due: %j adds "%s"', (screening, flow) => {
    checks.goToNsorPortal(screening, 'ack');
    const query = `?CompanyID=153&ReferenceID=REP1&email=ann%2Blee%40x.example${flow}`;
    expect(opened).toEqual([`_system https://portal.background.example/home${query}`]);
  });

  it("opens a report with the id of the hospital's staff member", () => {
    checks.openReport({ typeCode: 'CBC', cbcStatus: 'pass' });
    expect(opened).toEqual(['_system https://portal.background.example/home?CompanyID=153&ReferenceID=REP1']);
  });
});
