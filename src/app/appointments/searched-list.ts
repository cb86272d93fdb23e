import { computed, signal } from '@angular/core';
import { PageAnswer, PagedList, PageStart } from '../kit/paged-list/paged-list';

export const PAGE_SIZE = 10;

/** The conditions for the rows of a list, by the server's names. All values are texts, days like "03/05/2024". */
export interface Criteria {
  /** The search text, exactly as the user typed it. */
  readonly searchString?: string;
  readonly [condition: string]: string | undefined;
}

/** A paged list with a filter and a text search. */
export class SearchedList<T> {
  /** The text in the search field. */
  readonly text = signal('');
  private readonly current = signal<Criteria>({});
  readonly criteria = this.current.asReadonly();
  readonly pages = new PagedList<T>(PAGE_SIZE, (at) => this.load(at));

  /** An empty text is allowed only to clear the previous search. */
  readonly canSearch = computed(() => !!this.text().trim() || !!this.criteria().searchString);

  private mayAsk = Promise.resolve();

  constructor(private readonly ask: (criteria: Criteria, at: PageStart) => Promise<PageAnswer<T>>) {}

  /** Starts over with other criteria. The list stays empty, without a request, until `mayAsk` resolves. */
  show(criteria: Criteria, mayAsk = Promise.resolve()): Promise<void> {
    this.mayAsk = mayAsk;
    this.current.set({ ...criteria });
    return this.pages.reload(true);
  }

  /** Applies the conditions of a filter. The search text stays, unless they contain another one. */
  filter(filled: Criteria): Promise<void> {
    const { searchString } = this.criteria();
    if (filled.searchString !== undefined) this.text.set(filled.searchString);
    const conditions = Object.entries({ searchString, ...filled }).filter(([, value]) => value);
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
