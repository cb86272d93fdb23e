/*
 * Checks the table of actions that staffActions derives from a requirement, its stored details and
 * the selected dose. The first group covers single documents and policies, the second dose series,
 * and the third when the round button is locked for a background check.
 */
import { DocumentMetaDataSummary } from '../document-details';
import { RepRequirement } from '../rep-requirement';
import { staffActions } from './staff-actions';

/**
 * The id makes the document stored, and the key gives it a file.
 */
const stored = { docOid: 'D', docMongoKey: 'k' };
const own = { providerTemplate: true };
const check = { ...own, templateType: 'CBC' };
/**
 * The code is needed on both sides: on the requirement it rules out the file actions, in the
 * details it allows viewPolicy.
 */
const policy = { docTypeCode: 'ACK' };

describe("what hospital staff can do about a representative's requirement", () => {
  // The last two columns are the round button's actions and the row button, which is undefined
  // where it is left out. The actions follow the order of the record in staffActions, hence
  // "delete edit view".
  it.each<[string, RepRequirement, DocumentMetaDataSummary, string, string?]>([
    ["with the hospital's own document", own, stored, 'delete edit view', 'edit'],
    ['without it', own, {}, 'upload', 'upload'],
    ["with the representative's document", {}, stored, 'view'],
    ['without it', {}, {}, ''],
    ['with a document that is being renewed', own, { ...stored, renewalDocSummary: {} }, '', 'edit'],
    [
      'with a document whose renewal is an empty text',
      own,
      { ...stored, renewalDocSummary: '' },
      'delete edit view',
      'edit',
    ],
    ['that is a policy with a file', policy, { ...policy, ...stored, defHasTemplate: true }, 'viewPolicy'],
    ['that is a policy without a file', policy, { ...policy, ...stored }, ''],
  ])('%s', (_, requirement, details, round, row) => {
    const actions = staffActions(requirement, { DocumentMetaDataSummary: details, DocumentSeriesType: [] });
    expect([actions.round.join(' '), actions.row, actions.isLocked]).toEqual([round, row, false]);
  });

  // A visible field keeps a series with files editable, since its form can change without touching
  // the files.
  const form = { effectiveDateVisible: true };
  // The single key "k" belongs to dose 0. Dose 1 has none and so offers no round actions, though
  // the row button still edits the form.
  it.each<[string, DocumentMetaDataSummary, number | undefined, string, string?]>([
    ['before it is selected', { ...stored, ...form }, undefined, '', 'edit'],
    ['with a file', { ...stored, ...form }, 0, 'delete edit view', 'edit'],
    ['without a file', { ...stored, ...form }, 1, '', 'edit'],
    ['if a new file would replace those of all doses', stored, 0, 'delete view'],
    ['if no dose is stored', {}, undefined, '', 'upload'],
  ])('about a dose %s', (_, details, dose, round, row) => {
    const DocumentSeriesType = [{ code: 'A', description: '', subdescription: '3' }];
    const actions = staffActions(own, { DocumentMetaDataSummary: details, DocumentSeriesType }, dose);
    expect([actions.round.join(' '), actions.row]).toEqual([round, row]);
  });

  // The second case is locked because a file is required and the document has an id but no key
  // yet. Adding the key in the third unlocks it.
  it.each<[string, DocumentMetaDataSummary, boolean]>([
    ['that needs no file', { ...stored, docUploadRequired: false }, true],
    ['whose file is still to come', { docOid: 'D', docUploadRequired: true }, true],
    ['with a file', { ...stored, docUploadRequired: true }, false],
  ])('about a background check %s', (_, details, isLocked) => {
    const reply = { DocumentMetaDataSummary: details, DocumentSeriesType: [] };
    expect(staffActions(check, reply).isLocked).toBe(isLocked);
  });
});
