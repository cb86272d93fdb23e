import { computed, signal } from '@angular/core';
import type { CallResult } from '../../core/http/http.service';

export interface Page<T> {
  rows: readonly T[];
  /** How many there are on all pages. */
  total: number;
}

/** What comes of a question for a page: nothing when there is no answer. */
export type PageAnswer<T> = Page<T> | 'refused' | undefined;

/** Where a page begins. */
export interface PageStart {
  /** How many rows stand before it. */
  startIndex: number;
  /** Its number, from 0. A page that came short counts as one all the same. */
  page: number;
  isFirst: boolean;
}

/**
 * A list that comes page by page. An answer to an older question is dropped, and a page that failed is asked for again
 * by the next scroll or tap.
 */
export class PagedList<T> {
  private readonly loaded = signal<readonly T[]>([]);
  private readonly state = signal<'loading' | 'idle' | 'end' | 'failed'>('loading');
  private readonly refused = signal(false);
  private readonly asked = signal(0);
  private latest: object | undefined;

  readonly rows = this.loaded.asReadonly();
  /** 'end' when all rows are there. After 'failed' without rows nobody knows whether there are any. */
  readonly status = this.state.asReadonly();
  /** The server would not say what there is. A refused later page has only failed. */
  readonly isRefused = this.refused.asReadonly();
  /** The page that was asked for last is not the first one. */
  readonly isGrowing = computed(() => this.asked() > 0);

  constructor(
    private readonly pageSize: number,
    private readonly load: (at: PageStart) => Promise<PageAnswer<T>>,
  ) {}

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
    this.asked.set(startIndex);
    const isFirst = !startIndex;
    const answer = await this.load({ startIndex, page: Math.ceil(startIndex / this.pageSize), isFirst });
    if (question !== this.latest) return;
    const isRefused = answer === 'refused';
    this.refused.set(isRefused && isFirst);
    if (!answer || (isRefused && !isFirst)) {
      this.state.set('failed');
      return;
    }
    const page = isRefused ? { rows: [], total: 0 } : answer;
    const rows = isFirst ? page.rows : [...this.loaded(), ...page.rows];
    this.loaded.set(rows);
    // A server that counts more rows than it gives would be asked for ever.
    this.state.set(page.rows.length && rows.length < page.total ? 'idle' : 'end');
  }
}

/** What a list learns from a call for one of its pages. */
export function pageAnswer<T>(result: CallResult<Page<T>>): PageAnswer<T> {
  if (result.end === 'answered') return result.value;
  return result.end === 'refused' ? 'refused' : undefined;
}
