import { injectAsync } from '@angular/core';
import { Route, Routes } from '@angular/router';
import { LoginPage } from './shell/login/login.page';

/** Stands in for every page that is still to come. */
const pending = () => import('./shell/pending/pending.page').then((m) => m.PendingPage);

const settings: Route = {
  path: 'settings',
  loadComponent: () => import('./shell/settings/settings.component').then((m) => m.SettingsComponent),
};

const accounts: Route = {
  path: 'accounts',
  loadComponent: () => import('./accounts/account-list/accounts.component').then((m) => m.AccountsComponent),
};

const documents: Route = {
  path: 'documents',
  loadComponent: () => import('./documents/documents-list/documents.component').then((m) => m.DocumentsComponent),
};

/** Also for the document that is to take the place of one that expires. */
const requirementDetails = () =>
  import('./documents/requirement-details/document-requirement-details.component').then(
    (m) => m.DocumentRequirementDetailsComponent,
  );

const policies: Route = {
  path: 'policies-list',
  loadComponent: () => import('./documents/policies-list/policies.component').then((m) => m.PoliciesComponent),
};

const emergencyPolicies: Route = {
  path: 'emergency-policies',
  loadComponent: () =>
    import('./documents/emergency-policies/emergency-policies-accounts.component').then(
      (m) => m.EmergencyPoliciesAccountsComponent,
    ),
};

const plannedVisit: Route = {
  path: 'planned-visit',
  loadComponent: () => import('./visits/planned-visit/planned-visit.component').then((m) => m.PlannedVisitComponent),
};

const badging: Route = {
  path: 'badging',
  loadComponent: () => import('./visits/badging/badging.component').then((m) => m.BadgingComponent),
};

const messageCenter: Routes = [
  {
    path: 'inAppMsg',
    loadComponent: () =>
      import('./support/message-center/in-app-message/in-app-message.component').then((m) => m.InAppMessageComponent),
  },
  {
    path: 'inAppMsg/inAppMsgDetail',
    loadComponent: () =>
      import('./support/message-center/in-app-msg-detail/in-app-msg-detail.component').then(
        (m) => m.InAppMsgDetailComponent,
      ),
  },
];

const help: Route = {
  path: 'help',
  loadComponent: () => import('./support/customer-care/help/help.component').then((m) => m.HelpComponent),
};

/** In every menu. Any other child opens too, so that every move through the app can be made. */
const inMenus: Routes = [
  settings,
  help,
  { path: 'legal', loadComponent: () => import('./shell/legal/legal.component').then((m) => m.LegalComponent) },
  { path: '**', loadComponent: pending },
];

const alertGuard = () => import('./provider/enable-alert.guard').then((m) => m.EnableAlertGuard);

/** Staff with alerts about nothing in particular have to decide before they come here. */
const guarded = (route: Route): Route => ({
  ...route,
  canActivate: [async () => (await injectAsync(alertGuard)()).canActivate()],
});

const inProviderMenu: Routes = [
  guarded({
    path: 'badging-history',
    loadComponent: () => import('./provider/badging-history/badging-history.page').then((m) => m.BadgingHistoryPage),
  }),
  {
    path: 'badging-alerts',
    loadComponent: () => import('./provider/badging-alerts/badging-alerts.page').then((m) => m.BadgingAlertsPage),
  },
  guarded({
    path: 'rep-search',
    loadComponent: () => import('./provider/rep-search/rep-search.page').then((m) => m.RepSearchPage),
  }),
  guarded({
    path: 'scan-rep',
    loadComponent: () => import('./provider/scan-rep/scan-rep.page').then((m) => m.ScanRepPage),
  }),
  guarded(settings),
  guarded(help),
  ...inMenus,
];

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },

  // Menus
  {
    path: 'supplier-menu',
    loadComponent: () => import('./shell/menus/supplier-menu.component').then((m) => m.SupplierMenuComponent),
    children: [accounts, documents, policies, emergencyPolicies, plannedVisit, badging, ...messageCenter, ...inMenus],
  },
  {
    path: 'unpaid-supplier-menu',
    loadComponent: () =>
      import('./shell/menus/unpaid-supplier-menu.component').then((m) => m.UnpaidSupplierMenuComponent),
    children: [
      {
        path: 'registration',
        loadComponent: () =>
          import('./shell/new-program-register/new-program-register.component').then(
            (m) => m.NewProgramRegisterComponent,
          ),
      },
      ...inMenus,
    ],
  },
  {
    path: 'provider-menu',
    loadComponent: () => import('./shell/menus/provider-menu.page').then((m) => m.ProviderMenuPage),
    children: inProviderMenu,
  },

  // Shell
  // Not loaded apart: every start comes by it.
  { path: 'login', component: LoginPage },
  {
    path: 'forgot-password',
    loadComponent: () => import('./shell/forgot-password/forgot-password.page').then((m) => m.ForgotPasswordPage),
  },
  { path: 'intro', loadComponent: () => import('./shell/intro/intro.page').then((m) => m.IntroPage) },
  settings,
  {
    path: 'my-profile',
    loadComponent: () => import('./shell/my-profile/my-profile.component').then((m) => m.MyProfileComponent),
  },
  {
    path: 'supplier-register',
    loadComponent: () =>
      import('./shell/new-supplier-registration/new-supplier-registration.page').then(
        (m) => m.NewSupplierRegistrationPage,
      ),
  },
  {
    path: 'unpaid-supplier-welcome-page',
    loadComponent: () => import('./shell/welcome/welcome.page').then((m) => m.WelcomePage),
  },

  // Badging and visits
  { path: 'dynamic-pin', loadComponent: () => import('./badging/dynamic-pin/no-pin.page').then((m) => m.NoPinPage) },
  badging,
  {
    path: 'badging-status',
    loadComponent: () =>
      import('./visits/badging-status/badging-status.component').then((m) => m.BadgingStatusComponent),
  },
  {
    path: 'create-visit',
    loadComponent: () => import('./visits/create-visit/create-visit.component').then((m) => m.CreateVisitComponent),
  },
  plannedVisit,
  {
    path: 'statements',
    loadComponent: () => import('./visits/statements/statements.component').then((m) => m.StatementsComponent),
  },
  {
    path: 'geo-cache',
    loadComponent: () => import('./visits/geo-cache/geo-cache.component').then((m) => m.GeoCacheComponent),
  },

  // Accounts
  accounts,
  // It only opens over the accounts.
  { path: 'account-search', redirectTo: 'supplier-menu/accounts' },
  { path: 'add-account', loadComponent: pending },
  { path: 'multi-account-search-list', loadComponent: pending },
  { path: 'selected-idns', loadComponent: pending },

  // Documents
  documents,
  {
    path: 'account-specific-documents',
    loadComponent: () =>
      import('./documents/account-documents/account-specific-documents.component').then(
        (m) => m.AccountSpecificDocumentsComponent,
      ),
  },
  {
    path: 'document-image-selection',
    loadComponent: () =>
      import('./documents/image-selection/document-image-selection.component').then(
        (m) => m.DocumentImageSelectionComponent,
      ),
  },
  { path: 'document-requirement-details', loadComponent: requirementDetails },
  { path: 'renewal-document-details', loadComponent: requirementDetails },
  {
    path: 'document-upload-metadata',
    loadComponent: () =>
      import('./documents/upload-metadata/document-upload-metadata.component').then(
        (m) => m.DocumentUploadMetadataComponent,
      ),
  },
  {
    path: 'document-rep-image-selection',
    loadComponent: () =>
      import('./documents/rep-image-selection/document-rep-image-selection.component').then(
        (m) => m.DocumentRepImageSelectionComponent,
      ),
  },
  {
    path: 'document-rep-requirement-details',
    loadComponent: () =>
      import('./documents/rep-requirement-details/document-rep-requirement-details.component').then(
        (m) => m.DocumentRepRequirementDetailsComponent,
      ),
  },
  {
    path: 'document-rep-upload-metadata',
    loadComponent: () =>
      import('./documents/rep-upload-metadata/document-rep-upload-metadata.component').then(
        (m) => m.DocumentRepUploadMetadataComponent,
      ),
  },
  policies,
  {
    path: 'health-system-policies-list',
    loadComponent: () =>
      import('./documents/health-system-policies/health-system-policies.component').then(
        (m) => m.HealthSystemPoliciesComponent,
      ),
  },
  emergencyPolicies,
  {
    path: 'emergency-policies-documents',
    loadComponent: () =>
      import('./documents/emergency-policies-documents/emergency-policies-documents.component').then(
        (m) => m.EmergencyPoliciesDocumentsComponent,
      ),
  },

  // Provider
  // It only opens over the history.
  { path: 'badging-history-details', redirectTo: 'provider-menu/badging-history' },
  // These only open over the search.
  { path: 'rep-details', redirectTo: 'provider-menu/rep-search' },
  { path: 'nsor-rep-details-modal', redirectTo: 'provider-menu/rep-search' },
  { path: 'rep-search', redirectTo: 'provider-menu/rep-search' },
  {
    path: 'rep-info',
    loadComponent: () => import('./provider/rep-info/rep-info.component').then((m) => m.RepInfoComponent),
  },
  {
    path: 'reconfigure-kiosk',
    loadComponent: () => import('./provider/kiosks/configure-kiosk.page').then((m) => m.ConfigureKioskPage),
  },
  {
    path: 'manage-vendor-kiosk',
    loadComponent: () => import('./provider/kiosks/manage-vendor-kiosk.page').then((m) => m.ManageVendorKioskPage),
  },
  {
    path: 'manage-vendor-reconfigure-kiosk',
    loadComponent: () => import('./provider/kiosks/reconfigure-kiosk.page').then((m) => m.ReconfigureKioskPage),
  },
  {
    path: 'manage-vendor-visitor',
    loadComponent: () => import('./provider/kiosks/vendor-visitor-kiosk.page').then((m) => m.VendorVisitorKioskPage),
  },

  // Appointments
  { path: 'recurring-appointment', loadComponent: pending },
  { path: 'appointment-details', loadComponent: pending },

  // Pricing
  {
    path: 'pricing-model',
    loadComponent: () => import('./pricing/pricing-model/pricing-model.component').then((m) => m.PricingModelComponent),
    children: [
      {
        path: 'tier-plans',
        loadComponent: () => import('./pricing/tier-plans/tier-plans.component').then((m) => m.TierPlansComponent),
      },
      {
        path: 'service-packages',
        loadComponent: () =>
          import('./pricing/service-packages/service-packages.component').then((m) => m.ServicePackagesComponent),
      },
      { path: 'billing-info', loadComponent: pending },
    ],
  },
  {
    path: 'package-management',
    loadComponent: () =>
      import('./pricing/package-management/package-management.component').then((m) => m.PackageManagementComponent),
  },
  { path: 'package-buyout', loadComponent: pending },

  // Registration
  { path: 'registration-user-relationship', loadComponent: pending },
  { path: 'registration-agreements', loadComponent: pending },
  { path: 'non-traditional-Questionnaires', loadComponent: pending },

  // Billing
  { path: 'saved-cards', loadComponent: pending },
  { path: 'add-card', loadComponent: pending },
  {
    path: 'payment-receipts',
    loadComponent: () =>
      import('./billing/receipts/payment-receipts/payment-receipts.component').then((m) => m.PaymentReceiptsComponent),
  },
  {
    path: 'membership',
    loadComponent: () => import('./billing/membership/membership.component').then((m) => m.MembershipComponent),
  },
  {
    path: 'tier-management',
    loadComponent: () =>
      import('./billing/tiers/tier-management/tier-management.component').then((m) => m.TierManagementComponent),
  },
  {
    path: 'downgrade-request',
    loadComponent: () =>
      import('./billing/tiers/downgrade-request-details/downgrade-request-details.component').then(
        (m) => m.DowngradeRequestDetailsComponent,
      ),
  },
  {
    path: 'downgrade-tier-plans',
    loadComponent: () =>
      import('./billing/tiers/eligible-tier-plans/eligible-tier-plans.component').then(
        (m) => m.EligibleTierPlansComponent,
      ),
  },
  {
    path: 'registered-idns-list',
    loadComponent: () =>
      import('./billing/tiers/registered-idns-list/registered-idns-list.component').then(
        (m) => m.RegisteredIdnsListComponent,
      ),
  },
  {
    path: 'eliminate-idns-list',
    loadComponent: () =>
      import('./billing/tiers/eliminated-idns-list/eliminated-idns-list.component').then(
        (m) => m.EliminatedIdnsListComponent,
      ),
  },

  // Add-ons
  { path: 'extras-landing', loadComponent: pending },
  { path: 'background-checks', loadComponent: pending },
  { path: 'background-checks-accounts', loadComponent: pending },
  { path: 'nsor-acknowledgement', loadComponent: pending },
  { path: 'cbc-acknowledgement', loadComponent: pending },
  { path: 'cbc-addon-service', loadComponent: pending },

  // Support
  help,
  {
    path: 'chat',
    loadComponent: () =>
      import('./support/customer-care/ring-central-chat/ring-central-chat.component').then(
        (m) => m.RingCentralChatComponent,
      ),
  },
  {
    path: 'talmor-aurevo-ai',
    loadComponent: () =>
      import('./support/assistant/aurevo-landing/aurevo-landing.component').then((m) => m.AurevoLandingComponent),
  },
  {
    path: 'talmor-aurevo-ai/chat',
    loadComponent: () => import('./support/assistant/chat/chat.component').then((m) => m.ChatComponent),
  },
  {
    path: 'talmor-aurevo-ai/chat-history',
    loadComponent: () =>
      import('./support/assistant/chat-history/chat-history.component').then((m) => m.ChatHistoryComponent),
  },

  // What the parts of the look are tried on; not in a build for users.
  ...(MOCK
    ? [{ path: 'samples', loadComponent: () => import('./shell/samples/samples.page').then((m) => m.SamplesPage) }]
    : []),
];
