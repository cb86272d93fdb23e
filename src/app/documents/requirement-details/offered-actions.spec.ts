/*
 * Checks which actions are offered for a requirement and its details, for single documents,
 * series, single doses, renewals and background checks. The tables join the actions with spaces,
 * so each case reads as a short text and the order of the actions is checked too.
 */
import { DocumentMetaDataSummary } from '../document-details';
import { DocumentRequirement } from '../requirement';
import { offeredActions } from './offered-actions';

/**
 * The docOid makes a document count as stored, and docMongoKey is what a background check needs
 * besides to count as having its file.
 */
const stored = { docOid: 'D', docMongoKey: 'k' };
const cbc = { templateType: 'CBC' };
const shared = { templateAutoAssignable: true };
const hospitals = { providerTemplate: true };

describe('what can be done about a requirement', () => {
  // The last two columns are the round button's actions and the row's buttons. Their order is that
  // of the keys in offeredActions: a shared stored document gives 'viewAccounts edit', since
  // viewAccounts comes before edit there.
  it.each<[string, DocumentRequirement, DocumentMetaDataSummary, string, string]>([
    ['with a document', {}, stored, 'delete edit view', 'edit'],
    ['with a shared document', shared, stored, 'delete edit view', 'viewAccounts edit'],
    ['without a document', {}, {}, 'upload', 'upload'],
    ['that expires soon', { docStatus: 'Expiring' }, stored, 'delete view', 'renew'],
    ["with a hospital's own document", hospitals, stored, 'view', ''],
    ["without a hospital's own document", hospitals, {}, '', ''],
    ['with a check that has no file yet', cbc, { ...cbc, docUploadRequired: true, docOid: 'D' }, '', 'upload'],
    ['with a check and its file', cbc, { ...cbc, ...stored, docUploadRequired: true }, 'delete edit view', 'edit'],
  ])('%s', (_, requirement, details, round, row) => {
    // An empty list of series makes this a single document.
    const reply = { DocumentMetaDataSummary: details, DocumentSeriesType: [] };
    const offered = offeredActions(requirement, reply);
    expect([offered.round.join(' '), offered.row.join(' '), offered.isLocked]).toEqual([round, row, false]);
  });

  it.each<[string, DocumentRequirement, DocumentMetaDataSummary, string]>([
    ['is deleted as a whole', {}, stored, 'delete'],
    ['has nothing to delete before its first dose', {}, { docMongoKey: '' }, ''],
    ['can only be viewed if it is the hospital’s', hospitals, stored, ''],
  ])('a series %s', (_, requirement, details, row) => {
    // One series in the reply is enough to turn off the actions for single documents. As no dose
    // is chosen, the round button has none either, and deleting moves to the row.
    const series = [{ code: 'A', description: '', subdescription: '3' }];
    const reply = { DocumentMetaDataSummary: details, DocumentSeriesType: series };
    expect(offeredActions(requirement, reply)).toEqual({ round: [], row: row ? [row] : [], isLocked: false });
  });

  it.each<[string, DocumentRequirement, string]>([
    ['can be replaced', { docStatus: 'Expiring' }, 'edit view'],
    ['can only be viewed if it is the hospital’s', hospitals, 'view'],
  ])('a stored dose %s', (_, requirement, round) => {
    // With a chosen dose, edit and view come back but delete doesn't, because only the whole
    // series can be deleted. The status 'Expiring' doesn't prevent edit here, as only single
    // documents are renewable.
    const series = [{ code: 'A', description: '', subdescription: '3' }];
    const reply = { DocumentMetaDataSummary: stored, DocumentSeriesType: series };
    expect(offeredActions(requirement, reply, { isDoseChosen: true }).round.join(' ')).toBe(round);
  });

  it('a renewal has the same actions as any other document', () => {
    const reply = { DocumentMetaDataSummary: stored, DocumentSeriesType: [] };
    // The same status would offer 'renew' on the document's own page. On the renewal's page the
    // document isn't renewable, so edit takes that place.
    const offered = offeredActions({ docStatus: 'Expiring' }, reply, { isRenewalDocument: true });
    expect([offered.round.join(' '), offered.row.join(' ')]).toEqual(['delete edit view', 'edit']);
  });

  it('is nothing while the partner reports a background check', () => {
    // The lock needs both sides: the template type is read from the requirement, and
    // docUploadRequired from the details. It must be exactly false, so details without the field
    // lock nothing.
    const reply = { DocumentMetaDataSummary: { ...cbc, docUploadRequired: false }, DocumentSeriesType: [] };
    expect(offeredActions(cbc, reply).isLocked).toBe(true);
  });
});
