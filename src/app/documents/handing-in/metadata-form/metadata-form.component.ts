import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  signal,
  untracked,
} from '@angular/core';
import { form, FormField, FormRoot, hidden, validate } from '@angular/forms/signals';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LocalizationService } from '../../../core/localization/localization.service';
import { isoDay, usDate } from '../../../core/time/date-formats';
import { singly } from '../../../core/time/turns';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { showMessages } from '../../../kit/field-message.directive';
import { Pickers } from '../../../kit/pickers';
import { TextRowComponent } from '../../../kit/text-row/text-row.component';
import { ValueRowComponent } from '../../../kit/value-row/value-row.component';
import { DocumentMetaDataSummary, FieldName } from '../../document-details';
import { DocumentProvider } from '../../document-provider';
import { DocumentActor } from '../document-actor';
import { DocumentUploads, Picture } from '../document-uploads';
import { convertDollarToNumber, convertNumberToDollar } from './amounts';
import { MetadataField, metadataFields } from './metadata-fields';
import { dayOf, entriesOf, isChanged, MetadataValues, objection, storedValues } from './metadata-rules';

/** Has either `selectedImages` for a new file, or `docMongoKey` for a stored file that stays. */
export interface MetadataArrival {
  documentDetails: DocumentMetaDataSummary;
  selectedImages?: readonly Picture[];
  docMongoKey?: string;
}

/** What was typed into forms that the user has left. The page for pictures hands over the same details once more. */
const typed = new WeakMap<DocumentMetaDataSummary, MetadataValues>();

/**
 * The form for a document's details. The page has the buttons: one submits the form, whose id is "document", the other
 * calls `downloadPdf`.
 */
@Component({
  selector: 'app-metadata-form',
  imports: [FormField, FormRoot, IonItem, IonList, IonToggle, L10nPipe, TextRowComponent, ValueRowComponent],
  templateUrl: './metadata-form.component.html',
  styleUrl: './metadata-form.component.scss',
})
export class MetadataFormComponent {
  private readonly uploads = inject(DocumentUploads);
  private readonly files = inject(DocumentProvider);
  private readonly pickers = inject(Pickers);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly injector = inject(Injector);

  readonly actor = input.required<DocumentActor>();
  readonly arrival = input.required<MetadataArrival>();

  protected readonly details = computed(() => this.arrival().documentDetails);
  private readonly stored = computed(() => storedValues(this.details()));
  protected readonly fields = computed(() => metadataFields.filter(({ name }) => this.has(name, 'Visible')));

  private readonly values = signal<MetadataValues>(storedValues({}));
  protected readonly metaDataForm = form(
    this.values,
    (path) => {
      for (const field of metadataFields) {
        const { name } = field;
        hidden(path[name], { when: () => !this.has(name, 'Visible') });
        validate(path[name], ({ value }) => asError(objection(field, value(), this.has(name, 'Required'))));
      }
      validate(path.effectiveDate, ({ value, valueOf }) => {
        const expires = this.has('expirationDate', 'Visible') && dayOf(valueOf(path.expirationDate));
        return asError(expires && dayOf(value()) > expires && 'documents.errorMessage.effectiveDateCannotBeGreater');
      });
      hidden(path.ack, { when: () => !this.has('ack', 'Visible') });
      validate(path.ack, ({ value }) => asError(!value() && 'documents.errorMessage.acknowledgementRequired'));
    },
    {
      submission: {
        action: () => this.onSubmit(),
        onInvalid: (invalid) => {
          for (const event of ['uploadBtnClicked', 'documentSaveInitiated']) this.actor().track(event);
          showMessages(invalid);
          afterNextRender(() => this.scrollToMessage(), { injector: this.injector });
        },
      },
    },
  );

  private readonly isDirty = computed(() => {
    const [stored, values] = [this.stored(), this.values()];
    const isFieldDirty = (field: MetadataField) => isChanged(field, stored[field.name], values[field.name]);
    return stored.ack !== values.ack || metadataFields.some(isFieldDirty);
  });
  /** Whether the form can't be sent now. If the document is stored already, a value has to change first. */
  readonly isDisabled = computed(
    () => this.metaDataForm().submitting() || (!!this.arrival().docMongoKey && !this.isDirty()),
  );

  private readonly once = singly();

  constructor() {
    effect(() => {
      const values = typed.get(this.details()) ?? this.stored();
      untracked(() => this.metaDataForm().reset(values));
    });
    inject(DestroyRef).onDestroy(() => typed.set(this.details(), this.values()));
  }

  /** Opens the stored file, or a preview of the new one. */
  async downloadPdf(): Promise<void> {
    const { selectedImages, docMongoKey = '' } = this.arrival();
    await this.once(async () => {
      if (!selectedImages) return this.actor().openFile(docMongoKey);
      await this.ui.whileLoading(async () => {
        const pdf = this.uploads.pdfOf(selectedImages);
        await this.files.openByteArrayDocument(pdf, 'application/pdf', 'sample');
      }, this.texts.getValue('common.pleaseWait'));
    });
  }

  protected has(name: FieldName, what: 'Visible' | 'Required'): boolean {
    return this.details()[`${name}${what}`] === true;
  }

  protected dateOf({ name }: MetadataField): string {
    return usDate(dayOf(this.values()[name]));
  }

  /** The field's error message; empty if its value is valid. */
  protected messageOf({ name }: MetadataField): string {
    const [error] = this.metaDataForm[name]().errors();
    return error ? this.texts.getValue(error.kind) : '';
  }

  protected async popoverDateOnChange({ name }: MetadataField): Promise<void> {
    const today = new Date();
    const min = name === 'expirationDate' ? isoDay(today) : undefined;
    const max = `${today.getFullYear() + 10}-12-31`;
    const value = dayOf(this.values()[name]) || isoDay(today);
    const shown = min && value < min ? min : value;
    const picked = await this.once(() => this.pickers.pickDate(shown, { min, max }));
    if (picked) this.metaDataForm[name]().value.set(usDate(picked));
  }

  /** Shows an amount as a plain number while the user edits it. */
  protected focusAmount({ name }: MetadataField): void {
    this.metaDataForm[name]().value.update(asNumber);
  }
  /** Shows an amount as it will be saved, which may differ from what was typed. */
  protected leaveAmount({ name }: MetadataField): void {
    this.metaDataForm[name]().value.update((text) => convertNumberToDollar(asNumber(text)));
  }

  /** Without this, "Continue" would seem to do nothing if the first message is below the edge of the screen. */
  private scrollToMessage(): void {
    // The text beside the switch, which comes last, is always there.
    const message = this.host.nativeElement.querySelector('.message, .ion-invalid, ion-toggle');
    message?.scrollIntoView({ block: 'center' });
  }

  private async onSubmit(): Promise<void> {
    const actor = this.actor();
    const { selectedImages, docMongoKey = '' } = this.arrival();
    const entries = entriesOf(this.values(), actor.savesZero);
    actor.track('uploadBtnClicked');
    if (!(await actor.confirm(entries))) return;
    actor.track('documentSaveInitiated');
    if (selectedImages) await this.uploads.handIn(actor, selectedImages, entries);
    else await this.uploads.amend(actor, docMongoKey, entries);
  }
}

/** Returns zeros and texts that aren't amounts unchanged. */
const asNumber = (text: string) => String(convertDollarToNumber(text) ?? text);

/** An error's `kind` is the key of its message. */
const asError = (key: string | false | undefined) => (key ? { kind: key } : undefined);
