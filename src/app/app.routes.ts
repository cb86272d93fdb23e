/*
 * Maps URLs to pages: three menus and the pricing page have children, and the other pages stand
 * alone. Pages that open in several places are constants, so a change to one reaches every place
 * that uses it. The router takes the first entry that fits the whole URL, which matters where a
 * path occurs twice in a list. Apart from the login page, components are fetched by an `import()`
 * when they are first needed. Pages that only open over another one are redirects to that other
 * page.
 */
import { injectAsync } from '@angular/core';
import { Route, Routes } from '@angular/router';
import { LoginPage } from './shell/login/login.page';

/**
 * Has three uses: on its own at `/settings`, through `inMenus` in every menu, and wrapped by
 * `guarded` in the provider menu.
 */
const settings: Route = {
  path: 'settings',
  // The arrow function delays the import until the router needs the page; a bare `import()` would
  // load it at the start. The `then` picks the class, as the module exports it by name.
  loadComponent: () => import('./shell/settings/settings.component').then((m) => m.SettingsComponent),
};

/**
 * The redirect from `account-search` spells out `supplier-menu/accounts`, so a new path here has
 * to be copied there; no type check links the two.
 */
const accounts: Route = {
  path: 'accounts',
  loadComponent: () => import('./accounts/account-list/accounts.component').then((m) => m.AccountsComponent),
};

/**
 * Opens in the supplier menu, in the unpaid supplier menu, and without a menu at `/add-account`.
 */
const addAccount: Route = {
  path: 'add-account',
  loadComponent: () => import('./registration/add-account/add-account.component').then((m) => m.AddAccountComponent),
};

/**
 * The capital Q counts: the router compares segments with regard to case, so
 * `/non-traditional-questionnaires` finds no page.
 */
const questionnaires: Route = {
  path: 'non-traditional-Questionnaires',
  loadComponent: () =>
    import('./registration/questionnaires/questionnaires.component').then((m) => m.QuestionnairesComponent),
};

const documents: Route = {
  path: 'documents',
  loadComponent: () => import('./documents/documents-list/documents.component').then((m) => m.DocumentsComponent),
};

/** Also used for the renewal of a document that expires. */
const requirementDetails = () =>
  import('./documents/requirement-details/document-requirement-details.component').then(
    (m) => m.DocumentRequirementDetailsComponent,
  );

const policies: Route = {
  path: 'policies-list',
  loadComponent: () => import('./documents/policies/policies-list/policies.component').then((m) => m.PoliciesComponent),
};

const emergencyPolicies: Route = {
  path: 'emergency-policies',
  loadComponent: () =>
    import('./documents/policies/emergency-policies/emergency-policies-accounts.component').then(
      (m) => m.EmergencyPoliciesAccountsComponent,
    ),
};

/**
 * Listed in the supplier menu and at the top level, so `/supplier-menu/planned-visit` shows it
 * inside the menu and `/planned-visit` without it.
 */
const plannedVisit: Route = {
  path: 'planned-visit',
  loadComponent: () => import('./visits/planned-visit/planned-visit.component').then((m) => m.PlannedVisitComponent),
};

const badging: Route = {
  path: 'badging',
  loadComponent: () => import('./visits/badging/badging.component').then((m) => m.BadgingComponent),
};

/**
 * The detail is a sibling of the list, not its child, so it opens in the menu's outlet and the
 * list needs none of its own. `inAppMsg` also matches the start of `inAppMsg/inAppMsgDetail`, but
 * having no children it cannot take the rest, and the router moves on to the second entry.
 */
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

const addons: Route = {
  path: 'extras-landing',
  loadComponent: () => import('./addons/extras-landing/extras-landing.component').then((m) => m.ExtrasLandingComponent),
};

/**
 * The acknowledgement page returns to `/supplier-menu/background-checks`, and the redirect from
 * `background-checks-accounts` leads there too. Both hold the path as text, so they have to change
 * along with it.
 */
const backgroundChecks: Route = {
  path: 'background-checks',
  loadComponent: () =>
    import('./addons/background-checks/background-checks-list.page').then((m) => m.BackgroundChecksListPage),
};

/**
 * Only the first two are also at the top level; the credentialing service and the courses can be
 * opened in the supplier menu alone.
 */
const inAddons: Routes = [
  addons,
  backgroundChecks,
  {
    path: 'my-credentialing-service',
    loadComponent: () =>
      import('./addons/my-credentialing-service/my-credentialing-service.component').then(
        (m) => m.MyCredentialingServiceComponent,
      ),
  },
  {
    path: 'courses-list',
    loadComponent: () => import('./addons/courses-list/courses-list.component').then((m) => m.CoursesListComponent),
  },
];

/** The pages that every menu has. */
const inMenus: Routes = [
  settings,
  help,
  { path: 'legal', loadComponent: () => import('./shell/legal/legal.component').then((m) => m.LegalComponent) },
];

/**
 * Imported on demand, so the routes request the guard's module only when a guarded page is opened.
 * `guarded` calls `injectAsync` before anything is awaited, while the router's injection context
 * still holds.
 */
const alertGuard = () => import('./provider/enable-alert.guard').then((m) => m.EnableAlertGuard);

/** Keeps out staff who have enabled alerts without selecting an event. */
const guarded = (route: Route): Route => ({
  ...route,
  canActivate: [async () => (await injectAsync(alertGuard)()).canActivate()],
});

/**
 * The order matters: `settings` and `help` come twice, first guarded, then plain through
 * `inMenus`. The router stops at the first match, and a `canActivate` that refuses ends the
 * navigation instead of trying the next entry, so the guarded ones decide. With `inMenus` at the
 * top, the guard would be skipped for both.
 */
const inProviderMenu: Routes = [
  guarded({
    path: 'badging-history',
    loadComponent: () => import('./provider/badging-history/badging-history.page').then((m) => m.BadgingHistoryPage),
  }),
  {
    path: 'badging-alerts',
    // Has no guard, so it stays within reach of staff whom the guard turns away from the pages
    // around it.
    loadComponent: () => import('./provider/badging-alerts/badging-alerts.page').then((m) => m.BadgingAlertsPage),
  },
  guarded({
    path: 'rep-search',
    // Three top-level paths redirect here: `rep-details`, `nsor-rep-details-modal` and
    // `rep-search`. Redirects are resolved before guards run, so those paths are guarded as well.
    loadComponent: () => import('./provider/rep-search/rep-search.page').then((m) => m.RepSearchPage),
  }),
  guarded({
    path: 'scan-rep',
    loadComponent: () => import('./provider/scan-rep/scan-rep.page').then((m) => m.ScanRepPage),
  }),
  guarded(settings),
  guarded(help),
  {
    path: 'create-appointment/:isFrom',
    // The parameter is part of the path: `/provider-menu/create-appointment` without a value
    // matches nothing.
    loadComponent: () =>
      import('./appointments/create-appointment/create-appointment.page').then((m) => m.CreateAppointmentPage),
  },
  {
    path: 'appointments/:isFrom',
    // The redirect from `recurring-appointment` lands here as `appointments/1`, which gives
    // `isFrom` the text '1', not a number. The Ionic reuse strategy also compares parameters, so
    // another value makes a new page instead of reusing this one.
    loadComponent: () => import('./appointments/appointment-list/appointments.page').then((m) => m.AppointmentsPage),
  },
  {
    path: 'search-appointments',
    loadComponent: () => import('./appointments/filter/search-appointments.page').then((m) => m.SearchAppointmentsPage),
  },
  {
    path: 'manage-appointments/:isFrom',
    // The redirect from `appointment-details` supplies the '1' for `isFrom` itself; without that
    // value it would match no route.
    loadComponent: () =>
      import('./appointments/manage-appointments/manage-appointments.page').then((m) => m.ManageAppointmentsPage),
  },
  {
    path: 'search-appointment-requests',
    loadComponent: () =>
      import('./appointments/filter/search-appointment-requests.page').then((m) => m.SearchAppointmentRequestsPage),
  },
  ...inMenus,
];

/**
 * The first entry needs `pathMatch: 'full'`: an empty path is the beginning of every URL, so
 * without it the redirect would apply to all of them. The redirects have no leading slash, and as
 * they stand at the top level they resolve from the root.
 */
export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },

  // Menus
  {
    path: 'supplier-menu',
    // The menu stays in place while its children change, as the router replaces only the part of
    // the route tree that differs. The inner array merely groups the single routes; the lists
    // after it are spread into the same level.
    loadComponent: () => import('./shell/menus/supplier-menu.component').then((m) => m.SupplierMenuComponent),
    children: [
      ...[accounts, addAccount, documents, policies, emergencyPolicies, plannedVisit, badging],
      ...messageCenter,
      ...inAddons,
      ...inMenus,
    ],
  },
  {
    path: 'unpaid-supplier-menu',
    // Of the menus, only this one has `registration` and the questionnaires; it has no documents,
    // visits or add-ons.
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
      addAccount,
      questionnaires,
      ...inMenus,
    ],
  },
  {
    path: 'provider-menu',
    loadComponent: () => import('./shell/menus/provider-menu.page').then((m) => m.ProviderMenuPage),
    children: inProviderMenu,
  },

  // Shell
  // Not loaded lazily, because every start needs it.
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
  // The search only opens over the accounts.
  { path: 'account-search', redirectTo: 'supplier-menu/accounts' },
  addAccount,
  {
    path: 'multi-account-search-list',
    loadComponent: () =>
      import('./registration/search-results/multi-account-search-list.component').then(
        (m) => m.MultiAccountSearchListComponent,
      ),
  },
  {
    path: 'selected-idns',
    loadComponent: () =>
      import('./registration/selected-idns/selected-idns.component').then((m) => m.SelectedIdnsComponent),
  },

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
      import('./documents/policies/health-system-policies/health-system-policies.component').then(
        (m) => m.HealthSystemPoliciesComponent,
      ),
  },
  emergencyPolicies,
  {
    path: 'emergency-policies-documents',
    loadComponent: () =>
      import('./documents/policies/emergency-policies-documents/emergency-policies-documents.component').then(
        (m) => m.EmergencyPoliciesDocumentsComponent,
      ),
  },

  // Provider
  // The details only open over the history.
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
    // The names cross: `reconfigure-kiosk` opens `ConfigureKioskPage`, while
    // `ReconfigureKioskPage` belongs to `manage-vendor-reconfigure-kiosk` below.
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
  // These only open over the appointment editor and the list of requests.
  { path: 'recurring-appointment', redirectTo: 'provider-menu/appointments/1' },
  { path: 'appointment-details', redirectTo: 'provider-menu/manage-appointments/1' },

  // Pricing
  {
    path: 'pricing-model',
    // The children open inside this component, which survives a move from
    // `/pricing-model/tier-plans` to `/pricing-model/billing-info`, so what it holds is kept
    // between them. None of them is the default: `/pricing-model` alone opens this component
    // without a child.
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
      {
        path: 'billing-info',
        loadComponent: () =>
          import('./pricing/billing-info/billing-info.component').then((m) => m.BillingInfoComponent),
      },
    ],
  },
  {
    path: 'package-management',
    loadComponent: () =>
      import('./pricing/package-management/package-management.component').then((m) => m.PackageManagementComponent),
  },
  {
    path: 'package-buyout',
    loadComponent: () =>
      import('./pricing/package-buyout/package-buyout.component').then((m) => m.PackageBuyoutComponent),
  },

  // Registration
  {
    path: 'registration-user-relationship',
    loadComponent: () =>
      import('./registration/user-relationship/registration-user-relationship.page').then(
        (m) => m.RegistrationUserRelationshipPage,
      ),
  },
  {
    path: 'registration-agreements',
    loadComponent: () =>
      import('./registration/agreements/registration-agreements.page').then((m) => m.RegistrationAgreementsPage),
  },
  questionnaires,

  // Billing
  {
    path: 'saved-cards',
    loadComponent: () => import('./billing/cards/saved-cards/saved-cards.component').then((m) => m.SavedCardsComponent),
  },
  {
    path: 'add-card',
    loadComponent: () => import('./billing/cards/add-card/add-card.component').then((m) => m.AddCardComponent),
  },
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
    // The path says `eliminate`, but the class and its folder say `eliminated`; a navigation has
    // to use the path.
    loadComponent: () =>
      import('./billing/tiers/eliminated-idns-list/eliminated-idns-list.component').then(
        (m) => m.EliminatedIdnsListComponent,
      ),
  },

  // Add-ons
  addons,
  backgroundChecks,
  // The list of accounts only opens over the background checks.
  { path: 'background-checks-accounts', redirectTo: 'supplier-menu/background-checks' },
  {
    path: 'nsor-acknowledgement',
    // Stands outside the menu, yet depends on data handed over by the navigation: opened directly,
    // the page goes back to the list of background checks.
    loadComponent: () =>
      import('./addons/nsor-acknowledgement/nsor-acknowledgement.page').then((m) => m.NsorAcknowledgementPage),
  },
  {
    path: 'cbc-addon-service',
    loadComponent: () =>
      import('./addons/cbc-service-landing/cbc-service-landing.page').then((m) => m.CbcServiceLandingPage),
  },
  {
    path: 'cbc-acknowledgement',
    loadComponent: () =>
      import('./addons/cbc-acknowledgement/cbc-acknowledgement.page').then((m) => m.CbcAcknowledgementPage),
  },

  // Support
  help,
  {
    path: 'chat',
    // A different page from the assistant's, whose path also ends in `chat`; paths are compared
    // from their first segment, so the two do not collide.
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
    // A flat path like `inAppMsg/inAppMsgDetail`: the chat takes the place of the landing page
    // rather than opening inside it.
    loadComponent: () => import('./support/assistant/chat/chat.component').then((m) => m.ChatComponent),
  },
  {
    path: 'talmor-aurevo-ai/chat-history',
    loadComponent: () =>
      import('./support/assistant/chat-history/chat-history.component').then((m) => m.ChatHistoryComponent),
  },

  // Shows samples of the app's design, in mock builds only.
  ...(MOCK
    ? [{ path: 'samples', loadComponent: () => import('./shell/samples/samples.page').then((m) => m.SamplesPage) }]
    : []),
];
