import { mapToCanActivate, Route, Routes } from '@angular/router';
import { EnableAlertGuard } from './provider/enable-alert.guard';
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

/** Staff with alerts about nothing in particular have to decide before they come here. */
const guarded = (route: Route): Route => ({ ...route, canActivate: mapToCanActivate([EnableAlertGuard]) });

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },

  // Menus
  {
    path: 'supplier-menu',
    loadComponent: () => import('./shell/menus/supplier-menu.component').then((m) => m.SupplierMenuComponent),
    children: [accounts, ...messageCenter, ...inMenus],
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
    children: [guarded(help), ...inMenus],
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
  { path: 'badging', loadComponent: pending },
  { path: 'badging-status', loadComponent: pending },
  {
    path: 'create-visit',
    loadComponent: () => import('./visits/create-visit/create-visit.component').then((m) => m.CreateVisitComponent),
  },
  { path: 'planned-visit', loadComponent: pending },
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
  { path: 'documents', loadComponent: pending },
  { path: 'account-specific-documents', loadComponent: pending },
  { path: 'document-image-selection', loadComponent: pending },
  { path: 'document-requirement-details', loadComponent: pending },
  { path: 'document-upload-metadata', loadComponent: pending },
  { path: 'renewal-document-details', loadComponent: pending },
  { path: 'document-rep-image-selection', loadComponent: pending },
  { path: 'document-rep-requirement-details', loadComponent: pending },
  { path: 'document-rep-upload-metadata', loadComponent: pending },
  { path: 'policies-list', loadComponent: pending },
  { path: 'health-system-policies-list', loadComponent: pending },
  { path: 'emergency-policies', loadComponent: pending },
  { path: 'emergency-policies-documents', loadComponent: pending },

  // Provider
  { path: 'badging-history-details', loadComponent: pending },
  { path: 'rep-details', loadComponent: pending },
  { path: 'nsor-rep-details-modal', loadComponent: pending },
  { path: 'rep-search', loadComponent: pending },
  { path: 'rep-info', loadComponent: pending },
  { path: 'reconfigure-kiosk', loadComponent: pending },
  { path: 'manage-vendor-kiosk', loadComponent: pending },
  { path: 'manage-vendor-reconfigure-kiosk', loadComponent: pending },
  { path: 'manage-vendor-visitor', loadComponent: pending },

  // Appointments
  { path: 'recurring-appointment', loadComponent: pending },
  { path: 'appointment-details', loadComponent: pending },

  // Pricing
  { path: 'pricing-model', loadComponent: pending },
  { path: 'package-management', loadComponent: pending },
  { path: 'package-buyout', loadComponent: pending },

  // Registration
  { path: 'registration-user-relationship', loadComponent: pending },
  { path: 'registration-agreements', loadComponent: pending },
  { path: 'non-traditional-Questionnaires', loadComponent: pending },

  // Billing
  { path: 'saved-cards', loadComponent: pending },
  { path: 'add-card', loadComponent: pending },
  { path: 'payment-receipts', loadComponent: pending },
  { path: 'membership', loadComponent: pending },
  { path: 'tier-management', loadComponent: pending },
  { path: 'downgrade-request', loadComponent: pending },
  { path: 'downgrade-tier-plans', loadComponent: pending },
  { path: 'registered-idns-list', loadComponent: pending },
  { path: 'eliminate-idns-list', loadComponent: pending },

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
