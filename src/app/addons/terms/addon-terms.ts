import { environment } from '../../../environments/environment';

/** The terms of an add-on, which are a web page. */
export interface AddonTerms {
  /** A text key. */
  title: string;
  url: string;
  /** The analytics event for opening the terms. */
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
