import { environment } from '../../../environments/environment';

/** The terms of an add-on, a page of their own. */
export interface AddonTerms {
  /** The key of its text. */
  title: string;
  url: string;
  /** What analytics hears when they are opened. */
  event: string;
  label: string;
}

export const backgroundCheckTerms: AddonTerms = {
  title: 'legal.label.bgoTerms',
  url: environment.bgoAdditionalTermsUrl,
  event: 'cbc_terms_url_open',
  label: 'CBC_Terms_Landing',
};

export const credentialingServiceTerms: AddonTerms = {
  title: 'legal.label.mcsTerms',
  url: environment.myCredentialingTermsUrl,
  event: 'mcs_terms_url_open',
  label: 'MCS_Terms_Landing',
};
