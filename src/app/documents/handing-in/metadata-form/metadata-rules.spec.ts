/*
 * Checks the form's rules as plain functions, without rendering anything. The cases follow a value
 * on its way through the form: from the stored details to the text that is shown, through
 * validation and the comparison with the stored text, to the entries that are sent. `field` looks
 * up the real definition by name, so the kinds and messages under test are those that the form
 * uses.
 */
import { metadataFields, TextFieldName } from './metadata-fields';
import { entriesOf, isChanged, objection, storedValues } from './metadata-rules';

const field = (name: TextFieldName) => metadataFields.find((field) => field.name === name)!;
const special = 'Special characters are not allowed.';
const noNumber = 'Invalid Number Format.';
const texts: Record<string, string> = {
  'documents.errorMessage.specialCharactersAreNotAllowed': special,
  'documents.errorMessage.invalidNumberFormat': noNumber,
  'documents.errorMessage.expirationDateCannotBeBeforeToday': 'past',
};

describe('the document form', () => {
  // Months count from 0, so this is 2 May 2024, one minute before midnight. "5/2/2024" must still
  // pass as today, which shows that days are compared and not times.
  beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 4, 2, 23, 59) }));

  // An amount may have 15 characters, or more if its point is at index 13 to 15. So 16 digits
  // fail, "1234567890123.45" passes with its point at 13, and "123456789.1234567" fails with its
  // point at 9. Characters are checked only for amounts and days, which is why the name may
  // contain "<".
  it.each<[TextFieldName, string, string | undefined]>([
    ['minimumValue', '$1,234.50', undefined],
    ['minimumValue', '(100)', undefined],
    ['minimumValue', '100(', noNumber],
    ['minimumValue', '12 000', noNumber],
    ['minimumValue', '1.5.7', undefined],
    ['minimumValue', '{5}', special],
    ['maximumValue', '5 €', special],
    ['maximumValue', '1234567890123456', noNumber],
    ['maximumValue', '1234567890123.45', undefined],
    ['maximumValue', '123456789.1234567', noNumber],
    ['noticeForTermDate', '30', undefined],
    ['noticeForTermDate', '3O', noNumber],
    ['noticeForTermDate', '30<', special],
    ['expirationDate', '5/1/2024', 'past'],
    ['expirationDate', '5/2/2024', undefined],
    ['docDate', '5/1/2024', undefined],
    ['sigName', 'José <Lee>', undefined],
  ])('checks the %s "%s": %s', (name, value, expected) => {
    const key = objection(field(name), value, true);
    expect(key && texts[key]).toBe(expected);
  });

  it('accepts an empty field unless it is required', () => {
    expect([true, false].map((isRequired) => objection(field('sigName'), '', isRequired))).toEqual([
      'documents.errorMessage.signatureNameIsRequired',
      undefined,
    ]);
  });

  it('starts with the stored values of its visible fields', () => {
    const shown = { docDateVisible: true, minimumValueVisible: true, noticeForTermDateVisible: true };
    const stored = { docDate: '2024-03-05T00:00:00Z', docMinimumValue: 1234.5, noticeForTermDays: 30 };
    // Neither value has its `Visible` flag, so the name comes out empty and `ack` false; the
    // filter below drops both.
    const hidden = { docSigName: 'Lee', docAckSig: 'jordan' };
    const values = storedValues({ ...shown, ...stored, ...hidden });
    expect(Object.entries(values).filter(([, value]) => value)).toEqual([
      ['docDate', '3/5/2024'],
      ['minimumValue', '$1,234.50'],
      ['noticeForTermDate', '30'],
    ]);
  });

  // Amounts are compared in dollar format and days as numbers, so "30.0" equals "30". Dates are
  // compared as text, so a leading zero alone counts as a change.
  it.each<[TextFieldName, string, string, boolean]>([
    ['minimumValue', '$1,234.50', '1234.5', false],
    ['minimumValue', '$1,234.50', '1234', true],
    ['minimumValue', '$1,234.50', 'abc', true],
    ['noticeForTermDate', '30', '30.0', false],
    ['docDate', '3/5/2024', '3/5/2024', false],
    ['docDate', '3/5/2024', '03/05/2024', true],
    ['sigName', 'Lee', '', true],
  ])('counts a %s of "%s" that became "%s" as changed: %s', (name, stored, value, expected) => {
    expect(isChanged(field(name), stored, value)).toBe(expected);
  });

  it.each([
    [false, {}],
    [true, { maximumValue: '$0.00' }],
  ])("is saved under the server's names, with zero amounts if wanted (%s)", (savesZero, zero) => {
    const values = {
      ...storedValues({}),
      docDate: '3/5/2024',
      minimumValue: '(1,500)',
      maximumValue: '$0.00',
      noticeForTermDate: '30',
      certAuthority: 'Board',
      notorizedSealNum: '7',
      ack: true,
    };
    // `noticeForTermDate` is filled in but absent here, because fields of the kind "days" aren't
    // sent. "$0.00" converts to no number, so it is either left out or, with `savesZero`, sent as
    // the text itself.
    expect(entriesOf(values, savesZero)).toEqual({
      docDate: '03/05/2024',
      minimumValue: -1500,
      certificationAuthority: 'Board',
      notorizedSealOrNumber: '7',
      acknowledgement: true,
      ...zero,
    });
  });
});
