import { Directive } from '@angular/core';

/**
 * For a text field in a form with several: "return" on the keyboard only leaves the field. The browser would submit the
 * form, although the user may have only begun to change it.
 */
@Directive({
  selector: 'ion-input[appLeaveOnEnter]',
  host: { enterkeyhint: 'done', '(keydown.enter)': 'leave($event)' },
})
export class LeaveOnEnterDirective {
  protected leave(enter: Event): void {
    enter.preventDefault();
    (enter.target as HTMLElement).blur();
  }
}
