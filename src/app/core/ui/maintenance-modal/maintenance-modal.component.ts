import { Component, inject, input, OnInit, signal } from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { OutsidePage } from '../../../platform/outside-page';
import { AnalyticsService } from '../../analytics/analytics.service';
import { L10nPipe } from '../../localization/l10n.pipe';
import { BrandHeaderComponent } from '../brand-header/brand-header.component';

/** Covers the app while the service is down, with the operator's notice page or else the app's own notice. */
@Component({
  selector: 'app-maintenance-modal',
  imports: [BrandHeaderComponent, IonSpinner, L10nPipe],
  templateUrl: './maintenance-modal.component.html',
  styleUrl: './maintenance-modal.component.scss',
})
export class MaintenanceModalComponent implements OnInit {
  private readonly page = inject(OutsidePage);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly analytics = inject(AnalyticsService);

  readonly maintenanceUrl = input('');

  protected readonly iframeUrl = signal<SafeResourceUrl | undefined>(undefined);
  protected readonly isURLLoading = signal(true);
  protected readonly isTargetUrlLoadError = signal(false);

  ngOnInit(): void {
    this.analytics.trackPageView('MaintenanceModal');
    void this.open(this.maintenanceUrl()).catch(() => this.isTargetUrlLoadError.set(true));
  }

  /** A frame doesn't report a missing page, so the page is also requested separately. */
  private async open(address: string): Promise<void> {
    const { href, protocol, origin } = new URL(address);
    // The app's security policy allows no other pages, and some addresses could run as a script of the app.
    if (protocol !== 'https:' && origin !== location.origin) throw new Error('Not a page that can be shown');
    this.iframeUrl.set(this.sanitizer.bypassSecurityTrustResourceUrl(href));
    setTimeout(() => this.isURLLoading() && this.isTargetUrlLoadError.set(true), 30_000);
    if (!(await this.page.read(href))) throw new Error('The page is empty');
  }
}
