/*
 * Checks the pure functions that interpret a requirement's details: filling in the series list,
 * working out which dose a file belongs to, and choosing titles, texts and forms. No Angular setup
 * is needed, as plain objects go in and results are compared. Stored file keys are one
 * comma-separated string whose positions are the doses, and they count only if the chosen series
 * is the stored one.
 */
import {
  completeDetails,
  DocumentDetails,
  DocumentMetaDataSummary,
  documentTitle,
  dosesOf,
  hasVisibleFields,
  serialUpload,
  storedSeries,
  whyAndHow,
} from './document-details';

describe('document details', () => {
  it.each([
    [
      { DocumentMetaDataSummary: {}, DocumentSeriesType: null },
      { DocumentMetaDataSummary: {}, DocumentSeriesType: [] },
    ],
    [{ DocumentMetaDataSummary: {} }, { DocumentMetaDataSummary: {}, DocumentSeriesType: [] }],
    [{ DocumentMetaDataSummary: null, DocumentSeriesType: null }, undefined],
    [null, undefined],
  ])('have an empty series list if none came, and are undefined without a summary: %j', (answer, details) => {
    // The cast lets the rows hold null, which the declared type rules out but `completeDetails`
    // handles.
    expect(completeDetails(answer as unknown as DocumentDetails)).toEqual(details);
  });

  const series = (code: string) => ({ code, description: '', subdescription: '3' });

  // "k1,k2" gives two keys, so the next index is 2. A requested dose of 0 must not be taken for a
  // missing one, and the gap in "k1,,k3" must survive, or k3 would move to another dose. For
  // another series the stored keys are left out.
  it.each<[string, DocumentMetaDataSummary, number | undefined, number, string]>([
    ['the dose after those stored', { docSeriesType: 'A', docMongoKey: 'k1,k2' }, undefined, 2, 'k1,k2'],
    ['the requested dose, even if it is the first one', { docSeriesType: 'A', docMongoKey: 'k1,,k3' }, 0, 0, 'k1,,k3'],
    ['the first dose of a new document', { docSeriesType: 'A', docMongoKey: null }, undefined, 0, ''],
    ['the first dose of another series', { docSeriesType: 'B', docMongoKey: 'k1,k2' }, undefined, 0, ''],
    ['a later dose of another series', { docSeriesType: 'B', docMongoKey: 'k1,k2' }, 1, 1, ''],
  ])('assign a new file to %s', (_, details, dose, attachmentCount, documentMongoKey) => {
    const upload = { attachmentCount, documentMongoKey, docSeriesType: 'A', subdescription: '3' };
    expect(serialUpload(details, series('A'), dose)).toEqual(upload);
  });

  // A dose is due if its index is at most the number of keys, gaps included: "k1,,k3" has three,
  // so the empty index 1 and the new index 3 are both due. With "k1", index 1 is due and index 2
  // must wait. A count that isn't all digits, such as "-", gives no doses.
  it.each<[string | undefined, string, string, string]>([
    [undefined, 'A', '3', 'due later later'],
    ['k1', 'A', '3', 'k1 due later'],
    ['k1,,k3', 'A', '4', 'k1 due k3 due'],
    ['k1,k2', 'B', '3', 'due later later'],
    ['k1', 'A', '-', ''],
  ])(
    'list the doses for the files "%s" of series %s with %s doses as "%s"',
    (docMongoKey, docSeriesType, subdescription, expected) => {
      const doses = dosesOf({ docMongoKey, docSeriesType }, { ...series('A'), subdescription });
      expect(doses.map(({ key, isDue }) => key || (isDue ? 'due' : 'later')).join(' ')).toBe(expected);
    },
  );

  it.each<[string | undefined, DocumentDetails['DocumentSeriesType'], object]>([
    ['A', [], {}],
    [undefined, [series('A')], {}],
    ['B', [series('A'), series('B')], { docSeriesType: 'B' }],
  ])('find the stored series "%s" among %j', (docSeriesType, DocumentSeriesType, upload) => {
    const DocumentMetaDataSummary = { docSeriesType };
    const chosen = storedSeries({ DocumentMetaDataSummary, DocumentSeriesType });
    expect(serialUpload(DocumentMetaDataSummary, chosen)).toMatchObject(upload);
    // `toMatchObject({})` accepts any object, so this line is what proves that no series was found
    // in the first two rows.
    expect(!chosen).toBe(!('docSeriesType' in upload));
  });

  // The first break, \r\n, must become one <br>, not two. `defWhy` is null and `defHow` absent,
  // and both should come out as empty text.
  const texts = { templateName: 'Template', defName: 'Definition', docWhy: 'a\r\nb\nc', docHow: 'd', defWhy: null };
  // The template's name needs `oneCredentialCustomer` to be exactly false; if it is undefined, the
  // definition's name stays. The definition's texts need both flags to be true.
  it.each<[Partial<DocumentMetaDataSummary>, string, string, string]>([
    [{}, 'Definition', 'a<br>b<br>c', 'd'],
    [{ autoAssignable: true }, 'Definition', 'a<br>b<br>c', 'd'],
    [{ autoAssignable: true, oneCredentialCustomer: false }, 'Template', 'a<br>b<br>c', 'd'],
    [{ autoAssignable: true, oneCredentialCustomer: true }, 'Definition', '', ''],
  ])('choose the title and the texts by %j', (flags, title, why, how) => {
    const details = { ...texts, ...flags };
    expect([documentTitle(details), whyAndHow(details)]).toEqual([title, { why, how }]);
  });

  it('have a form for a single visible field, but not for a hidden required one', () => {
    expect(hasVisibleFields({ ackVisible: true })).toBe(true);
    expect(hasVisibleFields({ docDateRequired: true, docDateVisible: false })).toBe(false);
  });
});
