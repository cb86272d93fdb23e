import { deviceStamp, isoDay } from '../../core/time/date-formats';
import { base64Content } from '../../documents/base64-content';
import { PlannedVisitRecord } from '../stored/tables';

/** A statement that visitors have to declare before a facility lets them in. */
export interface DeclarationStatement {
  id: string;
  question: string;
  /** The level that the statement belongs to. */
  entityType: string;
  entityOid?: string;
  client?: string;
}

/** The answer of the badging service: statements to declare, a PIN, or a badge. */
export interface DigitalBadgeResponse {
  /** The badge as a PDF in base64, which may be wrapped in CDATA markers and broken into lines. */
  ExportContent?: { content?: string };
  ContentType?: string;
  badgeNumber?: string;
  OTP?: string | number;
  otp?: string | number;
  /** Whether hospital staff check the PIN before the user gets a badge. */
  checkpointStatus?: boolean;
  /** A JPEG in base64. */
  qrCode?: string;
  qrCodeSize?: number;
  /** "Yes" if the app asked for a badge, "No" if it asked for a PIN to print one with. */
  printDigitally?: 'Yes' | 'No';
  /** The statements, by section. */
  questionDetails?: Record<string, DeclarationStatement[]>;
  digitalBadgeDetailId?: string;
  /** Three parts, separated by "#:#". If the second is "true", the user must see the third. */
  Message?: string;
}

/**
 * Reads an answer in XML or JSON. From XML, every value is a text, and a list with one entry is just that entry. In
 * JSON, missing values may be null.
 */
export function readBadgeAnswer(received: unknown, isFrom: 'badge' | 'pin'): DigitalBadgeResponse {
  const members = received && typeof received === 'object' ? Object.entries(received) : [];
  const answer = Object.fromEntries(members.filter(([, value]) => value !== null)) as DigitalBadgeResponse;
  const sections = Object.entries<DeclarationStatement[] | null>(answer.questionDetails || {})
    .map(([name, list]) => [name, [list ?? []].flat().filter((statement) => statement.id)] as const)
    .filter(([, statements]) => statements.length);
  return {
    ...answer,
    checkpointStatus: String(answer.checkpointStatus) === 'true',
    qrCodeSize: Number(answer.qrCodeSize) || undefined,
    printDigitally: isFrom === 'badge' ? 'Yes' : 'No',
    questionDetails: sections.length ? Object.fromEntries(sections) : undefined,
  };
}

export const pinOf = ({ OTP, otp }: DigitalBadgeResponse): string => String(OTP || otp || '');

/** Returns the badge's PDF in plain base64, or '' if there is no badge. */
export const badgeContent = ({ ExportContent }: DigitalBadgeResponse): string => base64Content(ExportContent?.content);

/** Returns the changes to a visit's row when its PIN or badge is issued. Badges are stored in `directory`. */
export function issuedFields(answer: DigitalBadgeResponse, now: Date, directory: string): Partial<PlannedVisitRecord> {
  const { checkpointStatus, printDigitally, qrCodeSize } = answer;
  const badgeNumber = answer.badgeNumber ?? '';
  const generatedPin = pinOf(answer);
  const badgeDir = isoDay(now);
  const stamp = deviceStamp(now);
  return {
    badgeGeneratedOn: stamp,
    badgeIssuedAt: now.getTime(),
    updatedOn: stamp,
    pinExpired: '',
    badgeFailedMessage: '',
    generatedPin,
    // At a checkpoint, the user gets a PIN first, and the badge later.
    badgingType: !generatedPin || (checkpointStatus && printDigitally === 'Yes') ? 'badge' : 'pin',
    badgeStatus: generatedPin ? 2 : 1,
    ...(generatedPin
      ? { badgeNumber: '', badgeDir: '', generatedBadgeSrcPath: '' }
      : { badgeNumber, badgeDir, generatedBadgeSrcPath: `${directory}${badgeDir}/${badgeNumber}.pdf` }),
    checkpointStatus: Number(!!checkpointStatus),
    qrCode: answer.qrCode ?? '',
    qrCodeSize,
  };
}
