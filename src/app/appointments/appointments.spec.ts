/*
 * Checks that a failed load of an appointment resolves to undefined and that the user gets one
 * message about it, neither none nor two.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes } from '../../testing/fakes';
import { Appointments } from './appointments';

const [startTime, endTime] = ['2025-01-08 14:00:00', '2025-01-08 15:00:00'];
const withoutRule = answered({ AppointmentDetails: { recurring: true, startTime, endTime } });

it.each<[string, Fakes['answers'][number], unknown[]]>([
  ['a series came without its rule', withoutRule, [expect.stringMatching(/^Something went wrong/)]],
  // The request itself has told the user.
  ['the request has failed', { end: 'reported' }, []],
])('the user is told once when %s', async (_, answer, told) => {
  const fake = fakes();
  fake.answers = [answer];
  TestBed.configureTestingModule({ providers: fake.providers });
  expect(await TestBed.inject(Appointments).getAppointmentDetails('APT1', true, 'APT0')).toBeUndefined();
  // The first step is the request itself. What follows is what the user was told: nothing more if
  // the request reported its own failure.
  expect(fake.steps.slice(1)).toEqual(told);
});
