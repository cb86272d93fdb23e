/*
 * Collects the pictures of one document and decides what happens to them next. The list starts
 * with the picture from `arrival` and grows or shrinks as the user adds and removes pages. `goOn`
 * then takes one of two ways: it emits the pictures through `filled` if the document has fields to
 * fill in, or uploads them from here. A badge photo skips the form, the confirmation and the
 * remove buttons.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { imagesOutline, trash } from 'ionicons/icons';
import { singly } from '../../../core/time/turns';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { EmptyStateComponent } from '../../../kit/empty-state/empty-state.component';
import { DocumentCapture } from '../../document-capture';
import { DocumentMetaDataSummary, hasVisibleFields } from '../../document-details';
import { isBadgePhoto } from '../../requirement';
import { DocumentActor } from '../document-actor';
import { DocumentUploads, Picture } from '../document-uploads';

const noPicture = 'Please choose at least one image before continue';

/**
 * The pictures that make up a document. The page has the buttons: one calls `selectImageSource`, the other calls `goOn`
 * and has the label `next`.
 */
@Component({
  selector: 'app-picture-list',
  imports: [EmptyStateComponent, IonButton, IonIcon],
  template: `
    @for (picture of selectedImages(); track picture) {
      <div class="group">
        <img [src]="picture.name" [alt]="'Page ' + ($index + 1)" />
        @if (!isPhoto()) {
          <ion-button
            shape="round"
            color="talmor-red"
            [attr.aria-label]="'Remove page ' + ($index + 1)"
            (click)="removeImage(picture)"
          >
            <ion-icon aria-hidden="true" slot="icon-only" name="trash" />
          </ion-button>
        }
      </div>
    } @empty {
      <app-empty-state icon="images-outline" [message]="noPicture" />
    }
  `,
  styleUrl: './picture-list.component.scss',
})
export class PictureListComponent {
  private readonly uploads = inject(DocumentUploads);
  private readonly capture = inject(DocumentCapture);
  private readonly ui = inject(UiHelperService);

  readonly actor = input.required<DocumentActor>();
  /** The first picture, and the document's definition. */
  readonly arrival = input.required<{ imagePath: string; documentDetails: DocumentMetaDataSummary }>();

  /** Emits the chosen pictures if there is a form to fill in next. */
  readonly filled = output<readonly Picture[]>();

  /**
   * Can be changed like a plain signal, but a new `arrival` discards the changes and starts again
   * with its one picture.
   */
  protected readonly selectedImages = linkedSignal<readonly Picture[]>(() => [{ name: this.arrival().imagePath }]);
  protected readonly isPhoto = computed(() => isBadgePhoto(this.actor().requirement()));
  /**
   * `next` and `goOn` both depend on this, so the button's label always matches what the button
   * does.
   */
  private readonly docHasVisibleFields = computed(
    () => !this.isPhoto() && hasVisibleFields(this.arrival().documentDetails),
  );
  /** The key of the label for the button that calls `goOn`. */
  readonly next = computed(() => (this.docHasVisibleFields() ? 'common.continue' : 'documents.label.upload'));

  private readonly captureOnce = singly();
  /**
   * Kept apart from `captureOnce` so that `isDocumentSaveInitiated` tells only of uploads, not of
   * a picture being taken.
   */
  private readonly saveOnce = singly();
  readonly isDocumentSaveInitiated = this.saveOnce.isBusy;

  /**
   * The template can read only members of the class, not constants of the module.
   */
  protected readonly noPicture = noPicture;

  constructor() {
    // The icons are used by name, "images-outline" and "trash", and those names have to be
    // registered before they can be drawn.
    addIcons({ imagesOutline, trash });
  }

  async selectImageSource(): Promise<void> {
    const name = await this.captureOnce(() => this.capture.takePicture());
    // Without a picture the list stays as it is. The new array is needed because a signal ignores
    // an update that returns the same reference.
    if (name) this.selectedImages.update((pictures) => [...pictures, { name }]);
  }

  /**
   * Tracks the attempt before any check, so it is recorded even if the list is empty and the user
   * only gets the alert. When the pictures are emitted, nothing is uploaded here.
   */
  async goOn(): Promise<void> {
    const actor = this.actor();
    const pictures = this.selectedImages();
    const [first] = pictures;
    actor.track('documentSaveInitiated');
    if (!first) this.ui.showAlert(noPicture);
    else if (this.docHasVisibleFields()) this.filled.emit(pictures);
    else await this.saveOnce(() => (this.isPhoto() ? this.uploads.handInPhoto(actor, first) : this.handIn()));
  }

  protected removeImage(picture: Picture): void {
    // Compares the objects, not their names, so of two identical images only the one that was
    // clicked is removed.
    this.selectedImages.update((pictures) => pictures.filter((other) => other !== picture));
  }

  /**
   * There are no fields here, so the user confirms an empty set of entries. A refusal uploads
   * nothing and keeps the pictures.
   */
  private async handIn(): Promise<void> {
    const actor = this.actor();
    if (await actor.confirm({})) await this.uploads.handIn(actor, this.selectedImages());
  }
}
