import { Service } from '@angular/core';
import { Observable } from 'rxjs';

/** What a "put" or "patch" tells: a new value, or changed members, at a path inside the database. */
interface Change {
  path: string;
  data: unknown;
}

/** The value at the root of a realtime database. */
@Service()
export class RealtimeValue {
  /**
   * Tells the value now and whenever it changes, for as long as somebody listens. Without an answer it tells nothing,
   * which is null, and goes on asking; what it has told before stays true when the signal goes.
   */
  watch<T>(database: string): Observable<T | null> {
    return new Observable((values) => {
      let root: unknown;
      let source: EventSource;
      let again: ReturnType<typeof setTimeout> | undefined;
      const tell = (value: unknown) => values.next((root = value) as T | null);
      const open = () => {
        source = new EventSource(`${database}/.json`);
        for (const type of ['put', 'patch']) {
          source.addEventListener(type, ({ data }: MessageEvent<string>) => {
            const change = JSON.parse(data) as Change;
            tell(changed(root, change.path.split('/').filter(Boolean), change.data, type === 'patch'));
          });
        }
        // The database's rules forbid it: there is no use in asking again.
        source.addEventListener('cancel', () => {
          source.close();
          tell(null);
        });
        source.onerror = () => {
          if (root === undefined) tell(null);
          // After an answer that is no stream it does not try again by itself.
          if (source.readyState === EventSource.CLOSED) again = setTimeout(open, 60_000);
        };
      };
      open();
      return () => {
        clearTimeout(again);
        source.close();
      };
    });
  }
}

function changed(value: unknown, [key, ...path]: string[], data: unknown, isPatch: boolean): unknown {
  const members = (value ?? {}) as Record<string, unknown>;
  if (key === undefined) return isPatch ? { ...members, ...(data as object) } : data;
  return { ...members, [key]: changed(members[key], path, data, isPatch) };
}
