/** A QR code for kiosks that is part of the app. Its picture in `assets/img/` has the same name. */
export type KioskCode = keyof typeof kioskCodes;

const sample = {
  title: 'manageKiosk.label.sampleBadge',
  headline: 'manageKiosk.label.scanToPrintSampleBadge',
};
const test = {
  title: 'manageKiosk.label.TestExperience',
  headline: 'manageKiosk.label.scanToFullKioskExprience',
};

/** The keys of the texts around each code. */
export const kioskCodes = {
  reconfigure: {
    title: 'manageKiosk.label.reconfigure',
    headline: 'manageKiosk.label.ScanReconfgure',
    text: 'manageKiosk.label.ReconfgureInfoText',
    note: '',
  },
  vendorSampleQRCode: { ...sample, text: 'manageKiosk.label.TestingVendor', note: '' },
  vendorFullQRCode: { ...test, text: 'manageKiosk.label.TestingVendor', note: 'manageKiosk.label.fullTestNote' },
  visitorSampleQRCode: { ...sample, text: 'manageKiosk.label.TestingVisitor', note: '' },
  visitorFullQRCode: { ...test, text: 'manageKiosk.label.TestingVisitor', note: '' },
};
