import { inject, Service } from '@angular/core';
import { Observable } from 'rxjs';
import { AppLife } from './app-life';

/** The content of a "put" (a new value) or "patch" (changed members), at a path inside the database. */
interface Change {
  path: string;
  data: unknown;
}

/** How long to wait for the first answer, in milliseconds. With a weak signal, it may neither come nor fail for minutes. */
const PATIENCE = 5000;

/** The value at the root of a realtime database. */
@Service()
export class RealtimeValue {
  private readonly life = inject(AppLife);

  /**
   * Emits the value now and whenever it changes. If the database can't be reached at first, emits null and goes on
   * trying. If the connection is lost later, the last value holds. While the app is in the background there is no
   * connection. After the user's return the last value only holds for a few seconds, unless there is a new one.
   */
  watch<T>(database: string): Observable<T | null> {
    return new Observable((values) => {
      let root: unknown;
      let isFirst = true;
      let source: EventSource;
      let again: ReturnType<typeof setTimeout> | undefined;
      let impatience: ReturnType<typeof setTimeout> | undefined;
      const tell = (value: unknown) => {
        clearTimeout(impatience);
        isFirst = false;
        values.next((root = value) as T | null);
      };
      const open = () => {
        source = new EventSource(`${database}/.json`);
        clearTimeout(impatience);
        impatience = setTimeout(() => root === undefined && tell(null), PATIENCE);
        for (const type of ['put', 'patch']) {
          source.addEventListener(type, ({ data }: MessageEvent<string>) => {
            const change = JSON.parse(data) as Change;
            tell(changed(root, change.path.split('/').filter(Boolean), change.data, type === 'patch'));
          });
        }
        // The database's rules forbid reading, so trying again is of no use.
        source.addEventListener('cancel', () => {
          source.close();
          tell(null);
        });
        source.onerror = () => {
          if (isFirst) tell(null);
          // If the answer wasn't a stream, the browser doesn't reconnect by itself.
          if (source.readyState === EventSource.CLOSED) again = setTimeout(open, 60_000);
        };
      };
      const close = () => {
        clearTimeout(again);
        source.close();
      };
      open();
      const sight = this.life.hidden.subscribe((isHidden) => {
        close();
        if (!isHidden) return open();
        root = undefined;
        if (!isFirst) clearTimeout(impatience);
      });
      return () => {
        clearTimeout(impatience);
        sight.unsubscribe();
        close();
      };
    });
  }
}

function changed(value: unknown, [key, ...path]: string[], data: unknown, isPatch: boolean): unknown {
  const members = (value ?? {}) as Record<string, unknown>;
  if (key === undefined) return isPatch ? { ...members, ...(data as object) } : data;
  return { ...members, [key]: changed(members[key], path, data, isPatch) };
}
