/*
 * Checks the singular, the plural, the fallback to expiryDays and the escaping of the time.
 */
import { getCourseAdditionalInformationMessage } from './consents';

describe('the consent to a training course', () => {
  it.each([
    [{ daysRemaining: 1, expiryDays: 30 }, '1 day'],
    [{ daysRemaining: 2, expiryDays: 30 }, '2 days'],
    [{ daysRemaining: null, expiryDays: 30 }, '30 days'],
    [{ expiryDays: '<i>3</i>' as unknown as number }, '&#60;i&#62;3&#60;/i&#62; day'],
  ])('gives the time to complete the course %j', (course, time) => {
    // A string such as "<i>3</i>" isn't greater than 1 when compared as a number, hence "day".
    const message = getCourseAdditionalInformationMessage(course);
    expect(message).toContain(`You will have ${time} to complete`);
    expect(message).toContain(`After ${time}, the course will expire`);
  });
});
