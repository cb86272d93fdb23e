/*
 * Shows the doses of the chosen vaccination series and lets the user pick another series. The
 * component doesn't store the series itself: a pick is only emitted, and the doses change once the
 * parent hands the new series back in. The selected dose is a model, so both sides can change it,
 * while an upload is merely reported by its index.
 */
import { Component, computed, inject, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonList } from '@ionic/angular/ion-list';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { singly } from '../../core/time/turns';
import { Pickers } from '../../kit/pickers';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { DocumentDetails, DocumentSeriesType, dosesOf } from '../document-details';
import { StoredDoseComponent } from '../stored-dose/stored-dose.component';

/** The doses of a vaccination. Stored doses can be selected, and missing ones uploaded. */
@Component({
  selector: 'app-dose-series',
  imports: [IonButton, IonList, L10nPipe, StoredDoseComponent, ValueRowComponent],
  templateUrl: './dose-series.component.html',
  styleUrl: './dose-series.component.scss',
})
export class DoseSeriesComponent {
  private readonly pickers = inject(Pickers);
  private readonly texts = inject(LocalizationService);

  readonly reply = input.required<DocumentDetails>();
  /** Whether the representative uploads the doses, and not the hospital. */
  readonly isOwn = input.required<boolean>();
  /**
   * Stays undefined until a series is chosen, and then there are no doses to show.
   */
  readonly series = input<DocumentSeriesType>();
  /** The index of the selected dose. */
  readonly dose = model<number>();

  readonly seriesChange = output<DocumentSeriesType>();
  /** The index of the dose that is to be uploaded. */
  readonly upload = output<number>();

  protected readonly details = computed(() => this.reply().DocumentMetaDataSummary);
  /**
   * Combines the stored details with the series, so the doses follow a new reply as well as a new
   * choice.
   */
  protected readonly doses = computed(() => {
    const series = this.series();
    return series ? dosesOf(this.details(), series) : [];
  });

  private readonly once = singly();

  /**
   * Opens the picker with the series of the current reply and marks the present one as chosen.
   */
  protected async choose(): Promise<void> {
    const series = await this.once(() =>
      this.pickers.pickRow({
        title: this.texts.getValue('documents.label.documentSeriesType'),
        rows: this.reply().DocumentSeriesType,
        label: ({ description }) => description,
        chosen: this.series(),
      }),
    );
    // Without a picked series nothing is emitted, and the parent keeps its selection.
    if (series) this.seriesChange.emit(series);
  }
}
