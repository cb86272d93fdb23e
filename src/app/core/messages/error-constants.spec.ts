/*
 * Checks how codes find their messages and how a placeholder is filled.
 */
import { TestBed } from '@angular/core/testing';
import { ERRORCODELIST, ErrorConstants } from './error-constants';

describe('ErrorConstants', () => {
  it.each([
    ['15513', 'E15513'],
    ['E15513', 'E15513'],
    ['SSOP_001', 'SSOP_001'],
    ['2309', undefined],
    ['constructor', undefined],
  ])('finds for the code %s the message %s', (code, key) => {
    // "2309" has no message with or without the "E". "constructor" finds nothing either, because a
    // Map has no inherited entries.
    expect(TestBed.inject(ErrorConstants).handleError(code)).toBe(key ? ERRORCODELIST.get(key) : '');
  });

  it('replaces the first placeholder with the value, without interpreting "$&"', () => {
    const parameters = [{ key: 'customerName', value: 'Mercy $& Lake' }];
    expect(TestBed.inject(ErrorConstants).interpolateCb('P5143', parameters)).toBe(
      'Your profile for Mercy $& Lake Credentialing Program is incomplete. please ',
    );
  });
});
