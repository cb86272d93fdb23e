import { Routes } from '@angular/router';

const pending = () => import('./shell/pending/pending.page').then((m) => m.PendingPage);

/** Paths whose page is still to come. */
const pendingPaths = [
  // shell
  ...[
    'login',
    'forgot-password',
    'intro',
    'settings',
    'my-profile',
    'supplier-register',
    'unpaid-supplier-welcome-page',
  ],
  // badging and visits
  ...['dynamic-pin', 'badging', 'badging-status', 'create-visit', 'planned-visit', 'statements', 'geo-cache'],
  // accounts
  ...['accounts', 'account-search', 'add-account', 'multi-account-search-list', 'selected-idns'],
  // documents
  ...['documents', 'account-specific-documents', 'document-image-selection', 'document-requirement-details'],
  ...['document-upload-metadata', 'renewal-document-details', 'document-rep-image-selection'],
  ...['document-rep-requirement-details', 'document-rep-upload-metadata', 'policies-list'],
  ...['health-system-policies-list', 'emergency-policies', 'emergency-policies-documents'],
  // provider
  ...[
    'badging-history-details',
    'rep-details',
    'nsor-rep-details-modal',
    'rep-search',
    'rep-info',
    'reconfigure-kiosk',
  ],
  ...['manage-vendor-kiosk', 'manage-vendor-reconfigure-kiosk', 'manage-vendor-visitor'],
  // appointments
  ...['recurring-appointment', 'appointment-details'],
  // pricing and registration
  ...['pricing-model', 'package-management', 'package-buyout', 'registration-user-relationship'],
  ...['registration-agreements', 'non-traditional-Questionnaires'],
  // billing
  ...['saved-cards', 'add-card', 'payment-receipts', 'membership', 'tier-management', 'downgrade-request'],
  ...['downgrade-tier-plans', 'registered-idns-list', 'eliminate-idns-list'],
  // add-ons
  ...['extras-landing', 'background-checks', 'background-checks-accounts', 'nsor-acknowledgement'],
  ...['cbc-acknowledgement', 'cbc-addon-service'],
  // support
  ...['help', 'chat', 'talmor-aurevo-ai'],
];

/** Menus whose frame is still to come take any child, so that every move through the app can be made. */
const pendingMenus = ['supplier-menu', 'unpaid-supplier-menu', 'provider-menu'];

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },
  ...pendingPaths.map((path) => ({ path, loadComponent: pending })),
  ...pendingMenus.map((path) => ({ path, children: [{ path: '**', loadComponent: pending }] })),
  ...(MOCK
    ? [{ path: 'samples', loadComponent: () => import('./shell/samples/samples.page').then((m) => m.SamplesPage) }]
    : []),
];
