/*
 * Table tests for `courseActions`, which flatten its buttons into one readable string, so that
 * their order is tested as well.
 */
import { TrainingCourse } from '../../session/purchase/training-course';
import { courseActions } from './course-actions';

it.each<[TrainingCourse['action'], number | null, boolean, string]>([
  ['LAUNCH_NOW', null, false, 'launchNow'],
  ['LAUNCH_NOW', -1, true, 'downloadCertificate, launchNow'],
  ['LAUNCH_NOW', 1, false, '1 dayLeftToComplete'],
  ['LAUNCH_NOW', 5, false, '5 daysLeftToComplete'],
  ['DOWNLOAD_CERTIFICATE', null, true, 'downloadCertificate'],
  ['PURCHASE_NOW', null, true, 'downloadCertificate, purchaseNow'],
])(
  'a course to %s with %s days left and an earlier certificate (%s) offers %s',
  (action, daysRemaining, has, expected) => {
    // The cast is enough because `courseActions` reads just these three fields.
    const course = { action, daysRemaining, previousCertDownloadable: has } as TrainingCourse;
    // Five days give '5 daysLeftToComplete'; without `days`, `trim` removes the leading space.
    const texts = courseActions(course).map(({ text, days }) =>
      `${days ?? ''} ${text.replace('extras.label.', '')}`.trim(),
    );
    expect(texts.join(', ')).toBe(expected);
  },
);
