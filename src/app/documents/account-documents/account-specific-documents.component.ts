/*
 * Lists the requirements of one account in pages, under two or three segments. On each entry
 * `enter` takes over the account, the origin and the segment from the records handed to it and
 * reloads the list; `choose` changes the segment and reloads it, too. The list calls back into
 * `load`, which reads the signals at that moment, so they must be set before a reload. What the
 * records leave out keeps its last value.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { PagedList, PageStart } from '../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { RepAccount } from '../../session/registration/rep-account';
import { DocumentRequirement } from '../requirement';
import { RequirementListComponent } from '../requirement-list/requirement-list.component';
import { DocTypes, PAGE_SIZE, requirementsEvent, RequirementsService } from '../requirements.service';

/**
 * An arrival may lack some of these, so `enter` checks each before using it.
 */
interface AccountDocumentsArrival {
  /**
   * This is an account, whereas `openRequirement` hands on a requirement under the same key.
   */
  selectedDocument: RepAccount;
  /** "manage-accounts" from the accounts page, "document-account" from the documents. */
  isFrom: string;
  /** The segment to begin with. */
  popFrom: string;
}

/** The segments in the order shown, with the keys of their titles. */
const segments: Record<string, { title: string; docTypes: DocTypes }> = {
  Common: { title: 'documents.label.commonTitle', docTypes: 'common' },
  Account: { title: 'documents.label.accountTitle', docTypes: 'common,account' },
  Optional: { title: 'documents.label.optionalTitle', docTypes: 'optional' },
};

/** The representative's requirements for one account. */
@Component({
  selector: 'app-account-specific-documents',
  imports: [
    BackToolbarComponent,
    IonContent,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    L10nPipe,
    RefresherComponent,
    RequirementListComponent,
  ],
  templateUrl: './account-specific-documents.component.html',
})
export class AccountSpecificDocumentsComponent {
  private readonly requirements = inject(RequirementsService);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  protected readonly selectedAccount = signal<RepAccount | undefined>(undefined);
  /**
   * Decides whether Common is shown and where the way back leads.
   */
  private readonly isFrom = signal('');
  /**
   * Must be a key of the `segments` constant, because `load` looks up the document types by it.
   */
  protected readonly documentType = signal('Account');
  protected readonly list = new PagedList(PAGE_SIZE, (at) => this.load(at));
  /**
   * Without Common, the user still sees the common documents: Account loads 'common,account'.
   */
  protected readonly segments = computed(() =>
    Object.entries(segments)
      .map(([name, { title }]) => ({ name, title }))
      .filter(({ name }) => name !== 'Common' || this.isFrom() === 'manage-accounts'),
  );

  constructor() {
    this.analytics.trackPageView('Account Specific Documents');
    whenEntered(() => this.enter());
  }

  protected choose(documentType: unknown): void {
    this.documentType.set(documentType as string);
    void this.list.reload(true);
  }

  protected openRequirement(selectedDocument: DocumentRequirement): void {
    const documentType = this.documentType();
    // The two kinds of origin differ in shape: Optional gives `tabFrom` 'Optional', while Common
    // is told by `accountsFrom` alone.
    const from =
      documentType === 'Common'
        ? { accountsFrom: 'accountSpecificCommon' }
        : { accountsFrom: 'accountSpecific', tabFrom: documentType };
    void this.arrivals.open('/document-requirement-details', {
      selectedDocument,
      selectedFromAccount: this.selectedAccount(),
      isFrom: `${this.isFrom()}-${documentType}`,
      ...from,
    });
  }

  /**
   * Every origin but 'manage-accounts' leads to the documents page, even the empty one before the
   * first arrival.
   */
  protected goToBack(): void {
    if (this.isFrom() === 'manage-accounts') {
      void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'back');
    } else {
      void this.arrivals.open('/supplier-menu/documents', { popFrom: 'accountSpecific' });
    }
  }

  private enter(): void {
    const handed = this.arrivals.take<AccountDocumentsArrival>();
    if (handed?.selectedDocument) this.selectedAccount.set(handed.selectedDocument);
    // Must come before the choice of the segment below, since `segments` filters by it.
    if (handed?.isFrom) this.isFrom.set(handed.isFrom);
    // An account from an earlier entry is enough; only if there has been none does the page send
    // the user back.
    if (!this.selectedAccount()) return this.goToBack();
    const popFrom = handed?.popFrom;
    // A segment that isn't shown becomes Account, as with 'Common' from 'document-account'.
    // Without `popFrom` the user returns to the segment last chosen.
    if (popFrom) this.documentType.set(this.segments().some(({ name }) => name === popFrom) ? popFrom : 'Account');
    // True for an arrival with records, false for a mere return, where account and segment are
    // unchanged.
    void this.list.reload(!!handed);
  }

  private load({ startIndex, page }: PageStart) {
    const { docTypes } = segments[this.documentType()]!;
    // Only the analytics event gets these; the service is asked with the types, the page and the
    // account.
    const order = { pagination: true, sort: 'sortKey', dir: 'asc' };
    this.analytics.trackRequestEvent(requirementsEvent(docTypes), { startIndex, results: PAGE_SIZE, ...order });
    return this.requirements.load(docTypes, page, this.selectedAccount()?.customerOid);
  }
}
