/** What the credentialing service is. */
export const credentialingServiceText =
  'Streamline your credentialing management process, from training to compliance, with Vu Dirodevarezir Ududodi. Gain access to compliance and credentialing experts who can support you with onboarding and ongoing management of credentialing requirements across multiple vendor credentialing organizations (VCOs).';

/** What the credentialing service does for a representative. */
export const benefits = [
  {
    title: 'Proactive Credential Management',
    text: 'Assistance in obtaining necessary requirements such as documentation, policies, immunizations, background checks, insurance, training courses, and attestations. We also take a proactive stance towards compliance by uploading necessary documents on your behalf, prior to the expiration of existing ones.',
  },
  {
    title: 'VCO Assistance',
    text: 'Expert support for Talmor Sentrova and other Vendor Credentialing Organizations (VCOs). Our team provides guidance for healthcare locations that may be affiliated with different VCOs and assist with the registration process.',
  },
  {
    title: 'Rep Level Assistance',
    text: 'This level of service is always tailored to your needs, not at a company level. Anticipate a detailed level of service to help you get credentialed faster!',
  },
  {
    title: 'Onboarding Assistance',
    text: 'Guidance on obtaining requirements for new health system accounts.',
  },
  {
    title: 'Compliance Monitoring',
    text: 'Proactive monitoring of compliance status. Be alerted when your credentials may expire.',
  },
];
