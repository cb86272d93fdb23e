/*
 * Turns the state of a course into its buttons, in display order: an earlier certificate comes
 * first, then launch or purchase.
 */
import { TrainingCourse } from '../../session/purchase/training-course';

export type CourseAction = 'download' | 'launch' | 'purchase';

/** The buttons of a course. Their texts are text keys, and `days` stands before the text. */
export function courseActions(course: TrainingCourse): { action: CourseAction; text: string; days?: number }[] {
  const { action, daysRemaining, previousCertDownloadable } = course;
  // Null counts as 0 and so leads to the plain launch text.
  const days = daysRemaining ?? 0;
  const download = { action: 'download' as const, text: 'extras.label.downloadCertificate' };
  const earlier = previousCertDownloadable ? [download] : [];
  switch (action) {
    case 'DOWNLOAD_CERTIFICATE':
      // `previousCertDownloadable` is ignored here, or the download button would appear twice.
      return [download];
    case 'LAUNCH_NOW': {
      const text = days === 1 ? 'extras.label.dayLeftToComplete' : 'extras.label.daysLeftToComplete';
      // 1 gives the singular text, 5 the plural, and -1 'launchNow' without a number.
      const launch = days > 0 ? { text, days } : { text: 'extras.label.launchNow' };
      return [...earlier, { action: 'launch', ...launch }];
    }
    case 'PURCHASE_NOW':
      return [...earlier, { action: 'purchase', text: 'extras.label.purchaseNow' }];
    default:
      return earlier;
  }
}
