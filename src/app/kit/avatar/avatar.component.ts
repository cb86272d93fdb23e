import { Component, input } from '@angular/core';

/** A user's photo in a circle, or their initials. */
@Component({
  selector: 'app-avatar',
  template: `
    @if (photo()) {
      <img [src]="photo()" alt="" />
    } @else {
      <span aria-hidden="true">{{ initials() }}</span>
    }
  `,
  styleUrl: './avatar.component.scss',
})
export class AvatarComponent {
  /** A data URL, or an empty text without a photo. */
  readonly photo = input('');
  readonly initials = input('');
}
