import { signal } from '@angular/core';

export interface Page<T> {
  rows: readonly T[];
  /** How many there are on all pages. */
  total: number;
}

/**
 * A list that comes page by page. An answer to an older question is dropped, and a page that failed is asked for again
 * by the next scroll or tap.
 */
export class PagedList<T> {
  private readonly loaded = signal<readonly T[]>([]);
  private readonly state = signal<'loading' | 'idle' | 'end' | 'failed'>('loading');
  private latest: object | undefined;

  readonly rows = this.loaded.asReadonly();
  /** 'end' when all rows are there. After 'failed' without rows nobody knows whether there are any. */
  readonly status = this.state.asReadonly();

  /** Asks for the page that begins with this row; resolves with nothing when it does not come. */
  constructor(private readonly load: (startIndex: number) => Promise<Page<T> | undefined>) {}

  /** Begins anew. The rows stay until the first page comes, unless the question is another one. */
  reload(isOther = false): Promise<void> {
    if (isOther) this.loaded.set([]);
    return this.ask(0);
  }

  /** Does nothing while a page is on its way, nor at the end. */
  async next(): Promise<void> {
    if (this.state() === 'idle' || this.state() === 'failed') await this.ask(this.loaded().length);
  }

  /** Shows at once what the user has changed. */
  edit(change: (rows: readonly T[]) => readonly T[]): void {
    this.loaded.update(change);
  }

  private async ask(startIndex: number): Promise<void> {
    const question = (this.latest = {});
    this.state.set('loading');
    const page = await this.load(startIndex);
    if (question !== this.latest) return;
    if (!page) {
      this.state.set('failed');
      return;
    }
    const rows = startIndex ? [...this.loaded(), ...page.rows] : page.rows;
    this.loaded.set(rows);
    // A server that counts more rows than it gives would be asked for ever.
    this.state.set(page.rows.length && rows.length < page.total ? 'idle' : 'end');
  }
}
