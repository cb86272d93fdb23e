import { Component, computed, inject, input } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';

/** A QR code from the server, to be scanned from the screen. Shows nothing without a code. */
@Component({
  selector: 'app-code-picture',
  template: `
    @if (jpeg()) {
      <img alt="QR code" [class.scaled]="!side()" [src]="'data:image/jpeg;base64,' + jpeg()" [width]="side()" />
    }
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }
    img {
      max-width: 100%;
      image-rendering: pixelated;

      &.scaled {
        width: min(60%, 25vh);
      }
    }
  `,
})
export class CodePictureComponent {
  private readonly profiles = inject(LoginProfileService);

  /** The picture in base64. */
  readonly jpeg = input.required<string | null | undefined>();
  /** The width in pixels, for health systems whose scanners need a fixed size. */
  readonly size = input<number | null>();

  protected readonly side = computed(() =>
    this.profiles.getLoginUserProfile().mobileQrStandardEnabled ? this.size() || 115 : undefined,
  );
}
