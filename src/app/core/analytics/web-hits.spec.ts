/*
 * Checks the pure functions that build web-analytics data: the label with the user's pieces, and
 * the three hits made from a report. The hits are turned into text and parsed again with
 * URLSearchParams, so the tests compare what arrives after encoding rather than Angular's objects.
 * Nothing is sent, and the tracker ids come from the environment.
 */
import { hits, labelWithUser, WebReport } from './web-hits';

/**
 * The plus sign in the user id tests the encoding: sent as it is, it would be read as a space.
 */
const rep = { userId: 'a+b@c.example', oid: 'REP1', vendorOid: 'VEN1', fein: '12-3', prepaidSupplier: false };

describe('the label of a web-analytics event', () => {
  // Each id is put in front of the label, so they end up in reverse order. The empty label leaves
  // "##" behind. In the second case fein and userId are already there and aren't added again, and
  // migratedUser is left out because it isn't a boolean.
  it.each([
    [
      'adds the profile around an empty label',
      '',
      { ...rep, migratedUser: false, paidUser: true, enableProgramChange: true },
      'prepaidSupplier:false#vendorOid:VEN1#fein:12-3#userOid:REP1#userId:a+b@c.example#migratedUser:false#' +
        '#paidUser:true#enableProgramChange:true#device:mobile',
    ],
    [
      "keeps the caller's pieces, but always adds whether the user has prepaid",
      'fein:9#userId:x#prepaidSupplier:true',
      rep,
      'prepaidSupplier:false#vendorOid:VEN1#userOid:REP1#fein:9#userId:x#prepaidSupplier:true' +
        '#paidUser:NA#enableProgramChange:NA#device:mobile',
    ],
  ])('%s', (_, label, profile, expected) => {
    expect(labelWithUser(label, profile)).toBe(expected);
  });
});

describe('the measurement-protocol hits', () => {
  // The label has pieces of each kind: spaces to trim, an empty piece, one without a value, one
  // without a name, and "at" twice. Only complete pieces become parameters, and both values of
  // "at" are kept. From "at:10:30" the value is 10, the text up to the second colon.
  const report: WebReport = {
    category: 'VIRUD_EZORUZ_Unpaid_User_Flow',
    action: 'Paid',
    label: 'tier: Gold & more ##at:10:30#empty:#:none#at:noon',
    value: 1,
    unpaidWelcomeLanding: false,
    paymentPaid: true,
    registration: false,
    profile: rep,
  };
  /** The hits as a server reads them. */
  const sent = (report: WebReport) =>
    hits(report).map(({ query, body }) => ({
      query: Object.fromEntries(new URLSearchParams(query.toString())),
      body: body && [...new URLSearchParams(body.toString())].map((pair) => pair.join('=')),
    }));

  it('report the page, the user and the event', () => {
    const page = 'mobile/GA/VIRUD_EZORUZ_Unpaid_User_Flow';
    const base = {
      tid: 'G-EXAMPLE001',
      cid: expect.stringMatching(/^[1-9]\d{0,9}$/) as string,
      dl: page,
      dr: 'sentrovaMobileApp',
      dt: page,
      uid: 'a+b@c.example',
    };
    const engagement = { 'ep.event_category': 'User', 'ep.event_label': report.label, 'epn.value': '1' };
    expect(sent(report)).toEqual([
      { query: { ...base, en: 'user_engagement', ...engagement }, body: null },
      { query: { ...base, en: 'page_view' }, body: null },
      {
        query: base,
        body: [
          'en=VIRUD_EZORUZ_Unpaid_User_Flow',
          'ep.event_category=VIRUD_EZORUZ_Unpaid_User_Flow',
          'ep.event_action=Paid',
          `ep.event_label=${report.label}`,
          ...['epn.value=1', '_ee=1', 'seg=0'],
          ...['ep.tier=Gold & more', 'ep.at=10', 'ep.at=noon'],
          ...['ep.RepOID=REP1', 'ep.EmailID=a+b@c.example', 'ep.VendorOID=VEN1', 'ep.FEIN=12-3'],
          'epn.Payment_Success=1',
        ],
      },
    ]);
    // Each hit draws its own cid, from 1 to 1,000,000,000, hence the pattern of one to ten digits
    // above.
    expect(new Set(sent(report).map(({ query }) => query['cid'])).size).toBe(3);
  });

  it('describe a new registrant by company and e-mail only', () => {
    const category = 'VIRUD_EZORUZ_New_Registration_Flow';
    const landing = { unpaidWelcomeLanding: true, paymentPaid: false };
    const [, , event] = sent({ ...report, ...landing, category, registration: true, label: '' });
    expect(event?.query['tid']).toBe('G-EXAMPLE002');
    // Skips the seven fixed fields from "en" to "seg". The empty label adds none, so the user's
    // dimensions follow directly.
    expect(event?.body?.slice(7)).toEqual(['ep.FEIN=12-3', 'ep.EmailID=a+b@c.example', 'epn.Unpaid_User_Landing=1']);
  });
});
