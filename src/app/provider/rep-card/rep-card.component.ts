/*
 * Shows who a representative is and lets the user write to or call them. The template reads the
 * texts straight from the input, while the photo is fetched once when the card starts and appears
 * later through a signal. The buttons hand the address and number shown on them to the device
 * services.
 */
import { Component, inject, input, OnInit, signal } from '@angular/core';
import { CallNumberService } from '../../core/device/call-number.service';
import { EmailComposerService } from '../../core/device/email-composer.service';
import { SelectedRepDetails } from '../../documents/selected-rep-details';
import { AvatarComponent } from '../../kit/avatar/avatar.component';
import { BadgePhotoService } from '../../session/badge-photo.service';

/** A representative's name, photo and contacts, followed by the element's own content. */
@Component({
  selector: 'app-rep-card',
  imports: [AvatarComponent],
  template: `
    @let rep = selectedRepDetails();
    @if (badgeUrl()) {
      <app-avatar [photo]="badgeUrl()" />
    }
    <div>
      <h2>{{ rep.firstName }} {{ rep.lastName }}</h2>
      <p>{{ rep.legalName }}</p>
      <button type="button" (click)="launchMail(rep.userId)">{{ rep.userId }}</button>
      @if (rep.workPhone; as number) {
        <button type="button" (click)="launchCall(number)">{{ number }}</button>
      }
      <ng-content />
    </div>
  `,
  styleUrl: './rep-card.component.scss',
})
export class RepCardComponent implements OnInit {
  private readonly photos = inject(BadgePhotoService);
  private readonly mail = inject(EmailComposerService);
  private readonly phone = inject(CallNumberService);

  readonly selectedRepDetails = input.required<SelectedRepDetails>();
  /** The name of the screen for analytics. */
  readonly component = input.required<string>();

  /**
   * Stays '' until a photo arrives, and the template leaves out the avatar as long as it is empty.
   */
  protected readonly badgeUrl = signal('');

  /**
   * Required inputs can't be read in the constructor, as they are not set yet, so the photo is
   * requested here. It is requested once, for the representative given at the start.
   */
  ngOnInit(): void {
    const { userOid, customerOid } = this.selectedRepDetails();
    const photo = this.photos.getPhotoOf(userOid, customerOid, this.component());
    // Nothing waits for the photo, so the name and contacts show at once.
    void photo.then((url) => this.badgeUrl.set(url));
  }

  protected launchMail(address: string): void {
    this.mail.launchEmailComposer(address);
  }

  protected launchCall(number: string): void {
    this.phone.callAnyNumber(number);
  }
}
