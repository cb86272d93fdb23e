import { deviceStamp, isoDay } from '../../core/time/date-formats';
import { base64Content } from '../../documents/base64-content';
import { PlannedVisitRecord } from '../stored/tables';

/** One of the statements that a facility wants declared before it lets somebody in. */
export interface DeclarationStatement {
  id: string;
  question: string;
  /** The level it belongs to. */
  entityType: string;
  entityOid?: string;
  client?: string;
}

/** What the badging service answers: statements to declare, a PIN, or a badge. */
export interface DigitalBadgeResponse {
  /** The badge as a PDF in base64, which may be wrapped in CDATA markers and broken into lines. */
  ExportContent?: { content?: string };
  ContentType?: string;
  badgeNumber?: string;
  OTP?: string | number;
  otp?: string | number;
  /** The PIN is looked at by the hospital's staff before there is a badge. */
  checkpointStatus?: boolean;
  /** A JPEG in base64. */
  qrCode?: string;
  qrCodeSize?: number;
  /** What was asked for: a badge, or a PIN to print one with. */
  printDigitally?: 'Yes' | 'No';
  /** By section. */
  questionDetails?: Record<string, DeclarationStatement[]>;
  digitalBadgeDetailId?: string;
  /** Parts between "#:#": the second is "true" when the user is to be shown the third. */
  Message?: string;
}

/**
 * The answer as it came, which may be from XML: there every value is a text, and a list of one is none. In JSON what is
 * missing may be null.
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

/** The bare base64 of the badge's PDF; empty without one. */
export const badgeContent = ({ ExportContent }: DigitalBadgeResponse): string => base64Content(ExportContent?.content);

/** What a PIN or badge changes in its visit's row. The directory is the one that badges are kept in. */
export function issuedFields(answer: DigitalBadgeResponse, now: Date, directory: string): Partial<PlannedVisitRecord> {
  const { checkpointStatus, printDigitally, qrCodeSize } = answer;
  // JSON brings null for what there is none of.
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
    // At a checkpoint the PIN comes before the badge.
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
