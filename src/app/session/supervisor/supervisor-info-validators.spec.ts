/*
 * Runs each rule over texts it has to accept and texts it has to refuse. An empty text passes each
 * rule, while one of spaces or invisible marks alone is refused.
 */
import { FieldContext } from '@angular/forms/signals';
import { SupervisorInfoValidators } from './supervisor-info-validators';

describe('SupervisorInfoValidators', () => {
  it.each<[keyof typeof SupervisorInfoValidators, string, string[], string[]]>([
    [
      'validateName',
      'pattern',
      ['', 'Dana', ' Mary   Ann ', "O'Neil", 'Smith-Jones', "D'Arcy Smith-Jones", 'D’Arcy\u00a0Smith\u2011Jones\u200b'],
      [' ', '\u200b', 'Smith-', "'Neil", 'Smith - Jones', 'Smith--Jones', 'Dana2', 'José', 'St. John'],
    ],
    [
      'validateEmail',
      'email',
      ['', 'dana@brightline.example', ' d.o_k%a+f-1@a-b.c.example ', '\ufeffdana@bright\u2011line.example'],
      [' ', '\u200b', 'dana', 'dana@brightline', 'dana@brightline.e', '@a.example', 'a b@a.example', 'a@b@a.example'],
    ],
    [
      'validatePhone',
      'pattern',
      ['', '+1 (800) 555-0120', ' 8005550120 ', '\u202a+1\u00a0(800)\u2009555\u20130120\u202c'],
      [' ', '\u200b', '800 CALL', '800.555.0120'],
    ],
  ])('%s', (rule, kind, accepted, refused) => {
    const judge = (text: string) => {
      // The rules read nothing but `value` from the field, so the cast can leave out the rest.
      const field = { value: () => text } as unknown as FieldContext<string>;
      return [text, SupervisorInfoValidators[rule](field)];
    };
    // Pairing each text with its verdict makes a failed comparison name the text that was judged
    // wrongly.
    expect(accepted.map(judge)).toEqual(accepted.map((text) => [text, undefined]));
    expect(refused.map(judge)).toEqual(refused.map((text) => [text, { kind }]));
  });
});
