/*
 * Checks what staff see of a representative's document: the two files during a renewal, the doses
 * that have a file, and the note. The functions get plain objects and need no injector.
 */
import { DocumentDetails, DocumentMetaDataSummary } from '../document-details';
import { RepRequirement } from '../rep-requirement';
import { hasNote, storedDoses, storedUploads } from './staff-view';

describe("the view of a representative's document", () => {
  it('shows both files while a renewal is pending', () => {
    // The renewal has no upload date, so its `submitted` is expected to be empty. The first file's
    // status comes from the requirement, not from these details.
    const renewalDocSummary = { docStatus: 'Rejected', docMongoKey: 'new', docNote: 'Too dark' };
    const details = { docMongoKey: 'old', docUpdatedDate: '2024-03-05T00:00:00Z', renewalDocSummary };
    const uploads = storedUploads({ docStatus: 'Expiring' }, details);
    expect(
      uploads.map(({ docMongoKey, statusText, submitted, note }) => [docMongoKey, statusText, submitted, note]),
    ).toEqual([
      ['old', 'Expiring', '03/05/2024', ''],
      ['new', 'Rejected', '', 'Too dark'],
    ]);
  });

  it.each([
    ['3', 'a,,c,d', [0, 2]],
    ['three', 'a', []],
  ])('lists the doses that have a file in a series of %s', (subdescription, docMongoKey, doses) => {
    // In "a,,c,d" the empty second key drops dose 1, and the fourth key lies beyond a series of 3,
    // which leaves 0 and 2.
    const reply: DocumentDetails = {
      DocumentMetaDataSummary: { docSeriesType: 'A', docMongoKey },
      DocumentSeriesType: [{ code: 'A', description: '', subdescription }],
    };
    expect(storedDoses(reply)).toEqual(doses);
  });

  // Sort key 1 needs no code, 2 hides the note even with "VERA", and 3 needs exactly "VERA".
  it.each<[RepRequirement, DocumentMetaDataSummary, boolean]>([
    [{ sortKey: 1 }, { docNote: 'Note' }, true],
    [{ sortKey: 1 }, {}, false],
    [{ sortKey: 2 }, { docNote: 'Note', docVerificationCode: 'VERA' }, false],
    [{ sortKey: 3 }, { docNote: 'Note', docVerificationCode: 'VERA' }, true],
    [{ sortKey: 3 }, { docNote: 'Note', docVerificationCode: 'VER' }, false],
  ])('shows the note for %j with %j: %s', (requirement, details, isShown) => {
    expect(hasNote(requirement, details)).toBe(isShown);
  });
});
