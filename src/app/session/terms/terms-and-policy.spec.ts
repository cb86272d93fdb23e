/*
 * Checks which documents are still to be shown, and in what order, for given agreements and
 * documents sent.
 */
import { outstandingDocuments, TermsDocument } from './terms-and-policy';

/**
 * Only the type matters here, so the other fields are fillers.
 */
const entry = (type: TermsDocument['type']): TermsDocument => ({ type, version: '1', url: '' });

describe('the outstanding documents', () => {
  // The first row reverses the order sent. In the third, the terms aren't agreed to but weren't
  // sent either, so they are left out.
  it.each<[boolean, boolean, TermsDocument['type'][], TermsDocument['type'][]]>([
    [false, false, ['PRIVACY_POLICY', 'TERMS_OF_SERVICE'], ['TERMS_OF_SERVICE', 'PRIVACY_POLICY']],
    [true, false, ['TERMS_OF_SERVICE', 'PRIVACY_POLICY'], ['PRIVACY_POLICY']],
    [false, false, ['PRIVACY_POLICY'], ['PRIVACY_POLICY']],
    [false, true, ['PRIVACY_POLICY'], []],
    [true, true, ['TERMS_OF_SERVICE', 'PRIVACY_POLICY'], []],
  ])('agreed to the terms: %s, to the notice: %s, sent: %j', (tosAcknowledged, gppAcknowledged, sent, expected) => {
    const found = outstandingDocuments({ tosAcknowledged, gppAcknowledged, termsAndPolicy: sent.map(entry) });
    expect(found.map(({ type }) => type)).toEqual(expected);
  });
});
