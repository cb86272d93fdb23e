/*
 * Checks that `list` replaces null `packages` with an empty array and leaves the other fields of
 * the course alone.
 */
import { TestBed } from '@angular/core/testing';
import { answered, fakes } from '../../../testing/fakes';
import { UserCourses } from './user-courses';

it('a course without packages gets an empty list of packages', async () => {
  const app = fakes();
  app.answers = [answered({ userCourseList: [{ name: 'Fire Safety', packages: null }] })];
  TestBed.configureTestingModule({ providers: [app.providers] });
  expect(await TestBed.inject(UserCourses).list()).toEqual([{ name: 'Fire Safety', packages: [] }]);
});
