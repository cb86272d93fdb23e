import { computed, signal } from '@angular/core';
import { PageAnswer, PagedList, PageStart } from '../kit/paged-list/paged-list';

export const PAGE_SIZE = 10;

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
  readonly pages = new PagedList<T>(PAGE_SIZE, (at) => this.load(at));

  /** A text searches; so does none, which ends a search. */
  readonly canSearch = computed(() => !!this.text().trim() || !!this.criteria().searchString);

  private mayAsk = Promise.resolve();

  constructor(private readonly ask: (criteria: Criteria, at: PageStart) => Promise<PageAnswer<T>>) {}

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

  private async load(at: PageStart): Promise<PageAnswer<T>> {
    await this.mayAsk;
    return this.ask(this.criteria(), at);
  }
}
