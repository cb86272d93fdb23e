/*
 * Shows two paged lists behind a segment: the common requirements and the representative's
 * accounts. Each entry to the page reads what the previous page handed over, picks a list from it
 * and reloads that list. The rows live in the two PagedList objects, so those of the hidden list
 * remain while the other is shown. Selecting a row hands the record to a details page through
 * Arrivals.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { addIcons } from 'ionicons';
import { alert, medkitOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { userInView } from '../../core/profile/user-in-view';
import { Arrivals } from '../../core/ui/arrivals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../core/ui/when-entered';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { PagedList, PageStart } from '../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { RepAccount } from '../../session/registration/rep-account';
import { DocumentRequirement } from '../requirement';
import { RequirementListComponent } from '../requirement-list/requirement-list.component';
import { PAGE_SIZE, RequirementsService } from '../requirements.service';
import { statusIcons } from '../status/status-icons';
import { representativeStyles } from '../status/status-styles';
import { ActiveAccounts } from './active-accounts';

/**
 * The requirements that all accounts have in common, and the accounts, which have further requirements of their own.
 */
@Component({
  selector: 'app-documents',
  imports: [
    IonButton,
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    IonSegment,
    IonSegmentButton,
    L10nPipe,
    MoreRowsComponent,
    NoRowsComponent,
    RefresherComponent,
    RequirementListComponent,
    ToolbarComponent,
  ],
  templateUrl: './documents.component.html',
  styleUrl: './documents.component.scss',
})
export class DocumentsComponent {
  private readonly requirements = inject(RequirementsService);
  private readonly activeAccounts = inject(ActiveAccounts);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  private readonly user = userInView();
  protected readonly documentType = signal<'Common' | 'Account Specific'>('Common');
  /**
   * The arrow functions look up their loaders when a page is requested. `activeAccounts` is
   * declared above, so it is set by then.
   */
  protected readonly common = new PagedList(PAGE_SIZE, (at) => this.loadCommon(at));
  protected readonly accounts = new PagedList(PAGE_SIZE, (at) => this.activeAccounts.load(at));
  /**
   * Yields the list object itself, so the template and `choose` work with whichever list is
   * selected without asking for the type again.
   */
  protected readonly list = computed(() => (this.documentType() === 'Common' ? this.common : this.accounts));
  private readonly isBannerClosed = signal(false);
  /**
   * Closing the banner is remembered in this component alone, so a newly created page shows it
   * again if the profile still asks for it.
   */
  protected readonly hasBanner = computed(() => !!this.user().displayMyCredentialsBanner && !this.isBannerClosed());

  constructor() {
    addIcons({ alert, medkitOutline, ...statusIcons });
    this.analytics.trackPageView('Supplier/Documents');
    // Runs on every entry rather than once, because the component can stay alive while the user
    // visits a details page.
    whenEntered(() => {
      // Without anything handed over, `popFrom` is undefined: the requirements keep their rows and
      // are the list shown.
      const { popFrom } = this.arrivals.take<{ popFrom: string }>() ?? {};
      // The user may have changed a document that the old rows would still offer to upload.
      if (popFrom) this.common.edit(() => []);
      // Just "accountSpecific" leads to the accounts. The requirements are emptied above even
      // then, but they are loaded again once the user chooses them.
      this.choose(popFrom === 'accountSpecific' ? 'Account Specific' : 'Common');
    });
  }

  /**
   * Accepts any value, since a segment's event doesn't tell its type. Everything other than
   * "Common" selects the accounts.
   */
  protected choose(documentType: unknown): void {
    this.documentType.set(documentType === 'Common' ? documentType : 'Account Specific');
    // Has to follow the `set` above, because `list` is computed from it; the other way round, the
    // list being left would reload. Choosing the same type again also reloads.
    void this.list().reload();
  }

  protected closeBanner(): void {
    this.isBannerClosed.set(true);
  }

  /**
   * The default covers a missing status, so that the lookup has a text as its key.
   */
  protected styleOf({ vendorRepReqStatus = '' }: RepAccount) {
    return representativeStyles[vendorRepReqStatus];
  }

  /**
   * Hands over the current address too, so that the details page knows where to return. `isFrom`
   * tells it which list the user came from.
   */
  protected openRequirement(selectedDocument: DocumentRequirement): void {
    const records = { selectedDocument, returnUrl: this.arrivals.url(), isFrom: 'document-common' };
    void this.arrivals.open('/document-requirement-details', records);
  }

  protected openAccount(selectedDocument: RepAccount): void {
    void this.arrivals.open('/account-specific-documents', { selectedDocument, isFrom: 'document-account' });
  }

  /**
   * Called for each page the list asks for, so every page sends its own event, before it is known
   * whether loading succeeds. Only the page number is passed on.
   */
  private loadCommon({ page }: PageStart) {
    this.analytics.trackRequestEvent('RepCommonDocumentsReq');
    return this.requirements.load('common', page);
  }
}
