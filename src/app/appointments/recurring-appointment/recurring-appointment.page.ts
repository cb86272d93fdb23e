/*
 * Holds all choices for a repeating appointment in one signal and derives the rest from it: the
 * server's rule, the summary, the lists on offer and the result. The inputs fill that signal
 * first, and each action of the user replaces its value. Changes that affect which days fit go
 * through `move`, which empties the first and last day; the result then stays undefined until they
 * are picked again.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { isoDay, usDate } from '../../core/time/date-formats';
import { singly } from '../../core/time/turns';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { Pickers } from '../../kit/pickers';
import { SelectRowComponent } from '../../kit/select-row/select-row.component';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { Frequency, ordinal, RecurringAppointmentVO, summaryOf, weekdays, weeksOfMonth, workdays } from '../recurrence';
import { choicesOf, daysFor, freshChoices, RepeatChoices, ruleOf, withDay } from './repeat-choices';

/** The result of the modal. */
export interface RecurringDate {
  recurringAppointmentVO: RecurringAppointmentVO;
  /** The first day, like "2025-01-15". */
  startTime: string;
}

/**
 * The values have to be those of `Frequency`, because `repeat` casts the chosen text to it without
 * a check.
 */
const repeatsList = [
  { value: 'DAILY', text: 'Every Day' },
  { value: 'WEEKDAYSONLY', text: 'Weekdays Only' },
  { value: 'WEEKLY', text: 'Weekly' },
  { value: 'MONTHLY', text: 'Monthly' },
  { value: 'YEARLY', text: 'Yearly' },
];

/**
 * Texts from "1" up to and including `count`, since the rule stores its numbers as texts.
 */
const numbers = (count: number) => Array.from({ length: count }, (_, i) => String(i + 1));
const units = (count: number, unit: string) =>
  numbers(count).map((value) => ({ value, text: `${value} ${unit}${value === '1' ? '' : 's'}` }));
/**
 * The intervals on offer for each frequency. The keys must cover each `Frequency`, as `intervals`
 * looks its list up here.
 */
const everyDayList = {
  DAILY: units(7, 'day'),
  WEEKDAYSONLY: units(12, 'Week'),
  WEEKLY: units(12, 'Week'),
  MONTHLY: units(11, 'month'),
  YEARLY: units(1, 'Year'),
};

/**
 * The first four get "1st" to "4th" from their position. The fifth is named, because it means the
 * last such weekday even in a month with only four.
 */
const monthsWeekList = weeksOfMonth.map((value, i) => ({
  value,
  text: value === 'LAST' ? 'Last' : ordinal(`${i + 1}`),
}));
const dateOfDaysList = weekdays.map((value) => ({ value, text: value }));
/**
 * Ends at 28, the last date that each month has.
 */
const dateOfMonthList = numbers(28).map((value) => ({ value, text: ordinal(value) }));

/**
 * A modal in which hospital staff choose how an appointment repeats. If it closes before all choices are made, the
 * appointment stays as it was.
 */
@Component({
  selector: 'app-recurring-appointment',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    IonList,
    L10nPipe,
    ModalToolbarComponent,
    SelectRowComponent,
    ValueRowComponent,
  ],
  templateUrl: './recurring-appointment.page.html',
  styleUrl: './recurring-appointment.page.scss',
})
export class RecurringAppointmentPage {
  protected readonly dialog = inject(IonModalToken);
  private readonly pickers = inject(Pickers);

  /** The rule to change, or undefined for a new one. */
  readonly recurringAppointmentVO = input<RecurringAppointmentVO>();
  /** The first day of the rule. */
  readonly startTime = input('');
  /** The current day in the facility's time zone. */
  readonly today = input(isoDay(new Date()));

  /**
   * Starts from the inputs and is computed anew if they change, which discards what the user has
   * chosen since. A new series gets the interval "1", as `freshChoices` leaves it empty; it is
   * thus complete at once, daily from today to today.
   */
  protected readonly choices = linkedSignal<RepeatChoices>(() => {
    const rule = this.recurringAppointmentVO();
    return rule
      ? choicesOf(rule, this.startTime(), this.today())
      : { ...freshChoices('DAILY', this.today()), interval: '1' };
  });

  protected readonly intervals = computed(() => everyDayList[this.choices().frequency]);
  /**
   * Other frequencies have no weekdays to tick, so their list is empty.
   */
  protected readonly weeksDaysList = computed(() => {
    const { frequency } = this.choices();
    return frequency === 'WEEKLY' ? weekdays : frequency === 'WEEKDAYSONLY' ? workdays : [];
  });
  private readonly rule = computed(() => ruleOf(this.choices()));
  protected readonly summary = computed(() => summaryOf(this.rule(), this.choices().firstDay));
  /** Undefined until all choices are made. */
  protected readonly recurringDate = computed<RecurringDate | undefined>(() => {
    // Only these three can be empty after a change of frequency or days. The other choices have
    // defaults.
    const { interval, firstDay, lastDay } = this.choices();
    return interval && firstDay && lastDay ? { recurringAppointmentVO: this.rule(), startTime: firstDay } : undefined;
  });

  protected readonly repeatsList = repeatsList;
  protected readonly monthsWeekList = monthsWeekList;
  protected readonly dateOfDaysList = dateOfDaysList;
  protected readonly dateOfMonthList = dateOfMonthList;
  protected readonly usDate = usDate;
  private readonly once = singly();

  /** Changes the frequency. A stored series stays within its first and last day. */
  protected repeat(frequency: string): void {
    const rule = this.recurringAppointmentVO();
    // For a new series, both limits are today. If today does not fit the frequency, such as a
    // Saturday for weekdays only, both days come out empty and the user has to pick them.
    const [firstDay, lastDay] = rule ? [this.startTime(), rule.untilStr] : [this.today(), this.today()];
    // This also empties the interval, because the lists differ: 12 weeks can be chosen, but only 7
    // days.
    this.choices.set(freshChoices(frequency as Frequency, firstDay, lastDay));
  }

  /**
   * Merges some choices into the current ones and leaves the first and last day alone unless they
   * are given.
   */
  protected choose(choices: Partial<RepeatChoices>): void {
    this.choices.update((chosen) => ({ ...chosen, ...choices }));
  }

  /** The first and last day may not fit the new weekdays or date, so the user has to pick them again. */
  protected move(choices: Partial<RepeatChoices>): void {
    // The empty days come last so that they win over any in `choices`.
    this.choose({ ...choices, firstDay: '', lastDay: '' });
  }

  protected toggle(day: string): void {
    const { days } = this.choices();
    // Builds a new array instead of changing the old one, which the signal's current value still
    // holds. A new weekday goes to the end; `ruleOf` puts them in the order of the week.
    this.move({ days: days.includes(day) ? days.filter((other) => other !== day) : [...days, day] });
  }

  protected async pickDay(edge: 'firstDay' | 'lastDay'): Promise<void> {
    const choices = this.choices();
    // The day is later applied to the choices read before the picker opened, the same ones that
    // decided which days it offers.
    const day = await this.once(() => this.pickers.pickDate(choices[edge], daysFor(edge, choices, this.today())));
    // Without a day, nothing changes. A first day after the last one moves the last day too:
    // picking March 12 when the series ends on March 10 makes it end on March 12.
    if (day) this.choices.set(withDay(choices, edge, day));
  }
}
