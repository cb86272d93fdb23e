/*
 * These tests follow an answer of the badging service from its raw form to the fields stored with
 * a visit. They cover reading XML or JSON into one shape, unwrapping the PDF, and choosing the
 * fields for a PIN or a badge. The functions share no state, so each case stands alone.
 */
import { XmlTransformService } from '../../core/http/xml-transform.service';
import { badgeContent, DigitalBadgeResponse, issuedFields, readBadgeAnswer } from './badge-answer';

describe('an answer of the badging service', () => {
  const fromXml = (content: string) => {
    // The answer passes through the real XML conversion, so the values arrive as the texts that
    // the reader has to convert.
    const record = new XmlTransformService().convertToJson(`<answer>${content}</answer>`);
    return readBadgeAnswer(record['answer'], 'badge');
  };

  it('is read from XML, where "false" is a text and a single statement is not a list', () => {
    // One CUSTOMER element becomes a plain object, which must still end up in a list of one.
    const statement = '<CUSTOMER><id>Q1</id></CUSTOMER>';
    const answer = fromXml(
      `<checkpointStatus>false</checkpointStatus><qrCodeSize>200</qrCodeSize><questionDetails>${statement}</questionDetails>`,
    );
    expect(answer).toMatchObject({
      checkpointStatus: false,
      qrCodeSize: 200,
      questionDetails: { CUSTOMER: [{ id: 'Q1' }] },
    });
  });

  // In the last case the answer has sections, but an empty list and a null both count as no
  // statements, so no section remains.
  it.each(['', 'Service unavailable', null, { questionDetails: { CUSTOMER: [], LOCATION: null } }])(
    'may be empty: %j',
    (nothing) => {
      expect(readBadgeAnswer(nothing, 'pin').questionDetails).toBeUndefined();
    },
  );

  it.each([
    'JVBE Ri0x\n',
    '<![CDATA[JVBE\r\nRi0x]]>',
    '&lt;![CDATA[JVBERi0x]]&gt;',
    '<![CDATA[&lt;![CDATA[JVBERi0x]]&gt;]]>',
  ])('contains the badge, wrapped as %j', (content) => {
    expect(badgeContent({ ExportContent: { content } })).toBe('JVBERi0x');
  });

  // Seven seconds past 23:59 shows that the stamp keeps its seconds and that the folder is named
  // after the local day.
  const now = new Date(2024, 2, 5, 23, 59, 7);
  // The badge fields are emptied, not left out, so that a new PIN clears what an earlier badge
  // left in the row.
  const pin = { badgingType: 'pin', badgeStatus: 2, generatedPin: '0482', badgeNumber: '', badgeDir: '' };
  const badge = { badgingType: 'badge', badgeStatus: 1, generatedPin: '', badgeNumber: 'B1', badgeDir: '2024-03-05' };
  // The status follows the PIN, and the type follows the checkpoint as well. A badge behind a
  // checkpoint thus has the type 'badge' but keeps status 2, as long as the answer contains a PIN.
  it.each<[string, DigitalBadgeResponse, object]>([
    ['a PIN', { otp: '0482', printDigitally: 'No', qrCode: 'QR' }, { ...pin, checkpointStatus: 0, qrCode: 'QR' }],
    ['the newer of two PINs', { otp: '1', OTP: '0482' }, { ...pin, qrCode: '' }],
    [
      'a PIN for a checkpoint',
      { OTP: '0482', checkpointStatus: true, printDigitally: 'No' },
      { ...pin, checkpointStatus: 1 },
    ],
    [
      'a badge behind a checkpoint',
      { OTP: '0482', checkpointStatus: true, printDigitally: 'Yes' },
      { ...pin, badgingType: 'badge', checkpointStatus: 1 },
    ],
    [
      'a badge',
      { badgeNumber: 'B1', printDigitally: 'Yes' },
      { ...badge, generatedBadgeSrcPath: '/Documents/2024-03-05/B1.pdf' },
    ],
  ])('is stored in the row of the visit: %s', (_, answer, fields) => {
    expect(issuedFields(answer, now, '/Documents/')).toMatchObject({
      badgeGeneratedOn: '2024/03/05 23:59:07',
      pinExpired: '',
      badgeFailedMessage: '',
      ...fields,
    });
  });
});
