/** A document that the user has to agree to. */
export interface TermsDocument {
  type: 'TERMS_OF_SERVICE' | 'PRIVACY_POLICY';
  version: string;
  /** Its web page. */
  url: string;
  /** The document itself, as a PDF in base64. */
  content?: { data: string };
}

/** Where the user stands with the current documents. */
export interface TermsAndPolicyResponse {
  tosAcknowledged: boolean;
  gppAcknowledged: boolean;
  termsAndPolicy: TermsDocument[];
}

/** Those still to be agreed to, in the order to show them. */
export function outstandingDocuments(response: TermsAndPolicyResponse): TermsDocument[] {
  const entry = (type: TermsDocument['type']) => response.termsAndPolicy?.find((document) => document.type === type);
  return [
    !response.tosAcknowledged && entry('TERMS_OF_SERVICE'),
    !response.gppAcknowledged && entry('PRIVACY_POLICY'),
  ].filter((document) => !!document);
}
