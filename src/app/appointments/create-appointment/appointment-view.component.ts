/*
 * Renders one appointment read-only: rows of labels and values, then the names of the invited
 * staff and representatives. All of it is read from the injected `AppointmentDraft`, so the view
 * takes no inputs and keeps no copy of its own. The rows are computed, which means an edit to the
 * draft's entries shows up here without any call.
 */
import { Component, computed, inject } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { usDate } from '../../core/time/date-formats';
import { clockTime } from '../appointment-time';
import { FactsComponent } from '../facts/facts.component';
import { AppointmentDraft } from './appointment-draft';
import { InviteesComponent } from './invitees.component';
import { endDayOf } from './schedule';

/** Shows an appointment without fields to edit. */
@Component({
  selector: 'app-appointment-view',
  imports: [FactsComponent, InviteesComponent],
  template: `
    <app-facts class="group" [facts]="facts()" />
    <section class="group ion-padding">
      <h2>Invited Staff</h2>
      <app-invitees [invitees]="draft.invitedStaffs()" />
    </section>
    <section class="group ion-padding">
      <h2>Invited Reps</h2>
      <app-invitees [invitees]="draft.invitedReps()" />
    </section>
  `,
  styles: `
    h2 {
      margin: 0 0 12px;
      font-size: 0.9375rem;
    }
  `,
})
export class AppointmentViewComponent {
  protected readonly draft = inject(AppointmentDraft);
  private readonly texts = inject(LocalizationService);

  protected readonly facts = computed(() => {
    const { location, department, timeZone, schedule } = this.draft.choices();
    const { subject, description, receiveEmail, sendEmail } = this.draft.entries();
    const [startTime, endTime] = [clockTime(schedule.startTime), clockTime(schedule.endTime)];
    // The end day comes from `endDayOf` and not from `schedule.endDay`: from 23:45 to 00:00 with
    // the same picked day, the end is shown on the day after. Without days, both prefixes are
    // empty and the rows hold bare times.
    const days = this.draft.hasDays() ? [`${usDate(schedule.startDay)} `, `${usDate(endDayOf(schedule))} `] : ['', ''];
    const text = (name: string) => this.texts.getValue(`appointments.label.${name}`);
    const answer = (isTicked: boolean) => this.texts.getValue(isTicked ? 'common.yes' : 'common.no');
    // A location or department that was not picked gives an undefined value, but its row stays.
    // `as const` keeps the rows typed as pairs.
    return [
      [text('subject'), subject],
      ['Description', description],
      [text('location'), location?.id],
      [text('department'), department?.departmentId],
      ['Summary', this.draft.summary()],
      [text('startTime'), days[0] + startTime],
      [text('endTime'), days[1] + endTime],
      ['Timezone', timeZone.area],
      ['Receive email of appointment', answer(receiveEmail)],
      ['Send email of appointment to invitees', answer(sendEmail)],
    ] as const;
  });
}
