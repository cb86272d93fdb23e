import { computed, signal } from '@angular/core';
import type { CallResult } from '../../core/http/http.service';

export interface Page<T> {
  rows: readonly T[];
  /** The number of rows on all pages. */
  total: number;
}

/** The result of loading a page: undefined if there is no answer. */
export type PageAnswer<T> = Page<T> | 'refused' | undefined;

/** Where a page begins. */
export interface PageStart {
  /** The number of rows before it. */
  startIndex: number;
  /** Its number, from 0. A page with too few rows still counts as one. */
  page: number;
  /** The number of rows to ask for. A reload can bring all pages that the list has at once, if `load` heeds this. */
  size: number;
  isFirst: boolean;
  /** Whether to load it without a loader or a message, like every later page. */
  quiet: boolean;
}

/**
 * A list that is loaded page by page. Late answers to older requests are dropped, and a failed page is requested again
 * by the next scroll or tap.
 */
export class PagedList<T> {
  private readonly loaded = signal<readonly T[]>([]);
  private readonly state = signal<'loading' | 'idle' | 'end' | 'failed'>('loading');
  private readonly refused = signal(false);
  private readonly asked = signal(0);
  private latest: object | undefined;
  /** The status that the last loaded page has left. */
  private answered: 'idle' | 'end' = 'end';

  readonly rows = this.loaded.asReadonly();
  /** 'end' means that all rows are loaded. 'failed' without rows means that it's unknown whether there are any. */
  readonly status = this.state.asReadonly();
  /** The server refused the first page. A refused later page counts as failed. */
  readonly isRefused = this.refused.asReadonly();
  /** Whether the last requested page was a later one, not the first. */
  readonly isGrowing = computed(() => this.asked() > 0);

  constructor(
    private readonly pageSize: number,
    private readonly load: (at: PageStart) => Promise<PageAnswer<T>>,
  ) {}

  /**
   * Loads the first page again. The rows stay until it arrives, unless `isOther`: the search has changed. A reload can be
   * `quiet` if the user hasn't asked for it. That only works if `load` heeds it, as most look at the page's number alone.
   */
  reload(isOther = false, quiet = false): Promise<void> {
    if (isOther) this.loaded.set([]);
    return this.ask(0, quiet);
  }

  /** Does nothing while a page is loading, or at the end. */
  async next(): Promise<void> {
    if (this.state() === 'idle' || this.state() === 'failed') await this.ask(this.loaded().length, true);
  }

  /** Applies a change that the user has made, without loading. */
  edit(change: (rows: readonly T[]) => readonly T[]): void {
    this.loaded.update(change);
  }

  private async ask(startIndex: number, quiet: boolean): Promise<void> {
    const question = (this.latest = {});
    this.state.set('loading');
    this.asked.set(startIndex);
    const isFirst = !startIndex;
    const pagesOf = (rows: number) => Math.ceil(rows / this.pageSize);
    const size = this.pageSize * (isFirst ? pagesOf(this.loaded().length) || 1 : 1);
    const answer = await this.load({ startIndex, page: pagesOf(startIndex), size, isFirst, quiet });
    if (question !== this.latest) return;
    const isRefused = answer === 'refused';
    this.refused.set(isRefused && isFirst);
    if (!answer || (isRefused && !isFirst)) {
      // After a failed reload, the old rows still stand, and there may be more of them to load.
      this.state.set(isFirst && this.loaded().length ? this.answered : 'failed');
      return;
    }
    const page = isRefused ? { rows: [], total: 0 } : answer;
    const rows = isFirst ? page.rows : [...this.loaded(), ...page.rows];
    this.loaded.set(rows);
    // Stop at an empty page: a server that counts more rows than it sends would be asked for ever.
    this.answered = page.rows.length && rows.length < page.total ? 'idle' : 'end';
    this.state.set(this.answered);
  }
}

/** Converts the result of a call to that of a page. */
export function pageAnswer<T>(result: CallResult<Page<T>>): PageAnswer<T> {
  if (result.end === 'answered') return result.value;
  return result.end === 'refused' ? 'refused' : undefined;
}
