import { computed, signal } from '@angular/core';
import { Page, PagedList } from '../kit/paged-list/paged-list';

/** What a server says to a question for a page: nothing when it gives no answer. */
export type PageAnswer<T> = Page<T> | 'refused' | undefined;

/** What selects the rows of a list, by the server's names for it. All of it is text, days like "03/05/2024". */
export interface Criteria {
  /** What the user searches for, as they have typed it. */
  readonly searchString?: string;
  readonly [condition: string]: string | undefined;
}

/** A list with pages, narrowed down by a filter and by a text. */
export class SearchedList<T> {
  /** In the search field. */
  readonly text = signal('');
  private readonly current = signal<Criteria>({});
  readonly criteria = this.current.asReadonly();
  readonly pages = new PagedList<T>((startIndex) => this.load(startIndex));

  /** A text searches; so does none, which ends a search. */
  readonly canSearch = computed(() => !!this.text().trim() || !!this.criteria().searchString);
  /** Whether the server would not say what there is. */
  readonly isRefused = computed(() => !this.pages.rows().length && this.refused() === this.criteria());

  private mayAsk = Promise.resolve();
  private readonly refused = signal<Criteria | undefined>(undefined);

  constructor(private readonly ask: (criteria: Criteria, startIndex: number) => Promise<PageAnswer<T>>) {}

  /** Begins anew with other criteria; the list is empty until it may ask for its rows. */
  show(criteria: Criteria, mayAsk = Promise.resolve()): Promise<void> {
    this.mayAsk = mayAsk;
    this.current.set({ ...criteria });
    return this.pages.reload(true);
  }

  /** Takes what a filter is filled with, and keeps the text that was searched for. */
  filter(filled: Criteria): Promise<void> {
    const { searchString } = this.criteria();
    const conditions = Object.entries({ ...filled, searchString }).filter(([, value]) => value);
    return this.show(Object.fromEntries(conditions));
  }

  async search(): Promise<void> {
    if (this.canSearch()) await this.show({ ...this.criteria(), searchString: this.text() });
  }

  private async load(startIndex: number): Promise<Page<T> | undefined> {
    await this.mayAsk;
    const criteria = this.criteria();
    const page = await this.ask(criteria, startIndex);
    if (page !== 'refused') return page;
    if (startIndex) return undefined;
    this.refused.set(criteria);
    return { rows: [], total: 0 };
  }
}
