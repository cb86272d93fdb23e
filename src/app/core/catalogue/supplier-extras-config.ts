/*
 * Describes the requests that read courses, launch them and download a certification, all to the
 * 'learning' family.
 */
import { group } from './group';

/**
 * DOWNLOAD_COURSEURL asks for a 'blob' and needs `courseId` and `userOid` in one `fillPath` call.
 */
export const SUPPLIER_EXTRAS_CONFIG = group({
  GET_COURSES: {
    url: '/courses/registrations/{id}',
    reqType: 'get',
    serviceType: 'learning',
    gaEvent: { category: 'Extras', action: 'GetCourses' },
  },
  GET_COURSESURL: {
    url: '/courses/launch',
    reqType: 'get',
    serviceType: 'learning',
    gaEvent: { category: 'Extras', action: 'GetCourseUrl' },
  },
  DOWNLOAD_COURSEURL: {
    url: '/courses/{courseId}/users/{userOid}/certification',
    reqType: 'get',
    serviceType: 'learning',
    returnType: 'blob',
    gaEvent: { category: 'Extras', action: 'DownloadsCourseUrl' },
  },
});
