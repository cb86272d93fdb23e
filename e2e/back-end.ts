import { Page, Request, Route } from '@playwright/test';
import { readFileSync, statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { fillDates } from '../src/mock/canned-dates';
import { cannedFiles, emptyAnswer } from '../src/mock/canned-files';

const src = fileURLToPath(new URL('../src/', import.meta.url));
const types: Record<string, string> = {
  json: 'application/json',
  xml: 'application/xml',
  pdf: 'application/pdf',
  txt: 'text/plain',
};

/** An answer in place of the canned one. With 'lost' the request fails, and with 'never' it stays pending. */
export type Reply = 'lost' | 'never' | { status?: number; body?: object | string; headers?: Record<string, string> };

/** The app's servers. They answer from the same files as a mock build, and tests can replace single answers. */
export class BackEnd {
  readonly requests: Request[] = [];
  /** The phone has no signal. */
  isOutOfReach = false;
  private readonly replies: { part: string; next: Reply[] }[] = [];
  private readonly held: { part: string; released: Promise<void> }[] = [];

  constructor() {
    this.reply('realtime.', serviceState({}));
  }

  async listen(page: Page): Promise<void> {
    await page.route(/^https:\/\/\w+\.sentrova\.example\//, (route) => this.answer(route));
  }

  /** Answers requests whose address contains `part` with these replies, one after another. The last one repeats. */
  reply(part: string, ...replies: [Reply, ...Reply[]]): void {
    this.replies.unshift({ part, next: replies });
  }

  /** Holds back the answers to requests whose address contains `part`, until the returned function is called. */
  hold(part: string): () => void {
    let release!: () => void;
    this.held.push({ part, released: new Promise((resolve) => (release = resolve)) });
    return release;
  }

  /** Returns the requests so far whose address contains `part`. */
  sent(part: string): Request[] {
    return this.requests.filter((request) => request.url().includes(part));
  }

  private async answer(route: Route): Promise<void> {
    if (this.isOutOfReach) return route.abort('internetdisconnected');
    const request = route.request();
    this.requests.push(request);
    for (const { part, released } of this.held) if (request.url().includes(part)) await released;
    const replies = this.replies.find(({ part }) => request.url().includes(part))?.next;
    const reply = (replies && replies.length > 1 ? replies.shift() : replies?.[0]) ?? canned(request);
    if (reply === 'never') return;
    if (reply === 'lost') return route.abort();
    const { status = 200, body = '', headers } = reply;
    await route.fulfill({
      status,
      body: typeof body === 'string' ? body : JSON.stringify(body),
      headers: { 'access-control-allow-origin': '*', 'access-control-expose-headers': '*', ...headers },
    });
  }
}

/** What the realtime database answers about the service. The app asks again after `lasts` milliseconds. */
export function serviceState(state: { isMaintenance?: boolean; maintenanceUrl?: string }, lasts = 3_600_000): Reply {
  const put = JSON.stringify({ path: '/', data: state });
  return { body: `retry: ${lasts}\nevent: put\ndata: ${put}\n\n`, headers: { 'content-type': 'text/event-stream' } };
}

/** Reads a canned answer, so that a test can change it. */
export function cannedAnswer<T>(file: string): T {
  return JSON.parse(read(`assets/mock/${file}`)) as T;
}

/** A page that stands in for one of the service's web application. */
export const cannedPage = (name: string): string => read(`assets/mock/web/${name}.html`);

function canned(request: Request): Reply {
  const said = `${request.headers()['authorization']} ${request.postData()}`;
  const file = cannedFiles(request.method(), request.url(), said).find((file) =>
    statSync(src + file, { throwIfNoEntry: false }),
  );
  if (!file) return { body: emptyAnswer };
  return { body: read(file), headers: { 'content-type': types[file.split('.').at(-1)!]! } };
}

const read = (file: string): string => fillDates(readFileSync(src + file, 'utf8'));
