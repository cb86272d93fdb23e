/*
 * Shows the times of the appointment in the editor and passes the user's choices on to the shared
 * AppointmentDraft. The schedule and the rule live in the draft, and the values shown are computed
 * from its signals, so they follow when a choice shifts other times. Days and rules are asked for
 * in overlays, and an overlay closed without an answer changes nothing.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonList } from '@ionic/angular/ion-list';
import { addDays } from 'date-fns/addDays';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { isoDay, usDate } from '../../core/time/date-formats';
import { singly } from '../../core/time/turns';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { ChoiceGroupComponent } from '../../kit/choice-group/choice-group.component';
import { Pickers } from '../../kit/pickers';
import { SelectRowComponent } from '../../kit/select-row/select-row.component';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { clockTime } from '../appointment-time';
import type { RecurringDate } from '../recurring-appointment/recurring-appointment.page';
import { AppointmentDraft } from './appointment-draft';
import { dayAfter, endDayOf, withTime } from './schedule';

/**
 * Loaded when it is first opened. The type from the same module is imported with `import type`,
 * which leaves no import at run time.
 */
const recurrencePage: LazyPage = () =>
  import('../recurring-appointment/recurring-appointment.page').then((m) => m.RecurringAppointmentPage);

const appointmentTypes = [
  { value: 'oneTime', text: 'appointments.label.oneTimeAppointment' },
  { value: 'recurring', text: 'appointments.label.recurringAppointment' },
] as const;

/**
 * The value stays in the 24-hour form that the draft works with; only the text is converted, such
 * as "14:15" to "02:15 pm".
 */
const timeOptions = (times: readonly string[], chosen: string) =>
  withTime(times, chosen).map((value) => ({ value, text: clockTime(value).toLowerCase() }));

/** The part of the editor for the time of an appointment and how it repeats. */
@Component({
  selector: 'app-appointment-times',
  imports: [ChoiceGroupComponent, IonList, L10nPipe, SelectRowComponent, ValueRowComponent],
  templateUrl: './appointment-times.component.html',
  styles: `
    .together {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(8.5rem, 1fr));
    }
  `,
})
export class AppointmentTimesComponent {
  protected readonly draft = inject(AppointmentDraft);
  private readonly pickers = inject(Pickers);
  private readonly modals = inject(Modals);

  /**
   * True while the rule is being asked for. The draft has no rule yet at that point, so without
   * this flag the choice would jump back to "oneTime" behind the open page.
   */
  private readonly isAskingForRule = signal(false);
  protected readonly appointmentType = computed(() =>
    this.draft.choices().rule || this.isAskingForRule() ? 'recurring' : 'oneTime',
  );
  private readonly schedule = computed(() => this.draft.choices().schedule);
  protected readonly startTimes = computed(() => timeOptions(this.draft.startTimes(), this.schedule().startTime));
  protected readonly endTimes = computed(() => timeOptions(this.schedule().endTimes, this.schedule().endTime));
  protected readonly startDay = computed(() => usDate(this.schedule().startDay));
  protected readonly endDay = computed(() => usDate(endDayOf(this.schedule())));

  protected readonly appointmentTypes = appointmentTypes;
  private readonly once = singly();

  protected async chooseType(type: 'oneTime' | 'recurring'): Promise<void> {
    if (type === 'oneTime') {
      this.draft.repeatNoMore();
      return;
    }
    this.isAskingForRule.set(true);
    await this.editRecurringAppt();
    // By now the draft has the new rule, which keeps the type at "recurring". If the user gave
    // none, the type falls back to "oneTime".
    this.isAskingForRule.set(false);
  }

  protected async editRecurringAppt(): Promise<void> {
    const { rule: recurringAppointmentVO, schedule } = this.draft.choices();
    // Despite its name, `startTime` holds a day here, and so it does in the answer, where it
    // becomes the first day of the series.
    const inputs = { recurringAppointmentVO, startTime: schedule.startDay, today: isoDay(this.draft.now()) };
    const answer = await this.once(() => this.modals.open<RecurringDate>(recurrencePage, inputs));
    if (answer) this.draft.repeat(answer.recurringAppointmentVO, answer.startTime);
  }

  protected async pickStartDay(): Promise<void> {
    // Today is taken from the clock of the chosen location, where it may already be tomorrow for
    // the phone.
    const today = this.draft.now();
    const days = { min: isoDay(today), max: isoDay(addDays(today, 365)) };
    const day = await this.once(() => this.pickers.pickDate(this.schedule().startDay, days));
    if (day) this.draft.chooseStartDay(day);
  }

  protected async pickEndDay(): Promise<void> {
    const schedule = this.schedule();
    // The limits depend on the start day, because an appointment may run past midnight but no
    // further than the following day.
    const days = { min: schedule.startDay, max: dayAfter(schedule.startDay) };
    const day = await this.once(() => this.pickers.pickDate(endDayOf(schedule), days));
    if (day) this.draft.chooseEndDay(day);
  }
}
