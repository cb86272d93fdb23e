/** A document that the user has to agree to. */
export interface TermsDocument {
  type: 'TERMS_OF_SERVICE' | 'PRIVACY_POLICY';
  version: string;
  /** The document's web page. */
  url: string;
  /** The document itself, as a PDF in base64. */
  content?: { data: string };
}

/** The current documents, and whether the user has agreed to them. */
export interface TermsAndPolicyResponse {
  tosAcknowledged: boolean;
  gppAcknowledged: boolean;
  termsAndPolicy: TermsDocument[];
}

/** The documents that the user has yet to agree to, in the order in which they are shown. */
export function outstandingDocuments(response: TermsAndPolicyResponse): TermsDocument[] {
  const entry = (type: TermsDocument['type']) => response.termsAndPolicy?.find((document) => document.type === type);
  return [
    !response.tosAcknowledged && entry('TERMS_OF_SERVICE'),
    !response.gppAcknowledged && entry('PRIVACY_POLICY'),
  ].filter((document) => !!document);
}
