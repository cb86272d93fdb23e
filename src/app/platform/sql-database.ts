import { inject, Service } from '@angular/core';
import type { SQLiteDBConnection } from '@capacitor-community/sqlite';
import { Device } from './device';
import { onPhone } from './on-phone';

export type SqlValue = string | number | null;
type SqlRow = Record<string, SqlValue>;

interface Outcome {
  rows: SqlRow[];
  /** The `_id` of the row that an INSERT added. */
  lastId?: number;
}
interface SqlFile {
  run(statement: string, values: readonly SqlValue[]): Promise<Outcome>;
}

const NAME = 'talmorSvDb';

const onlyReads = (statement: string): boolean => /^\s*(SELECT|PRAGMA|WITH)\b/i.test(statement);

/** The app's one SQLite file. A browser runs the same SQLite and keeps the file in IndexedDB. */
@Service()
export class SqlDatabase {
  private readonly device = inject(Device);
  private file: Promise<SqlFile> | undefined;

  /** Runs one statement; the values replace its question marks. */
  async run(statement: string, values: readonly SqlValue[] = []): Promise<Outcome> {
    this.file ??= onPhone() ? openOnPhone(this.device.os) : openInBrowser();
    // If opening the file failed, the next statement tries again.
    const file = await this.file.catch((error: unknown) => {
      this.file = undefined;
      throw error;
    });
    return file.run(statement, values);
  }
}

async function openOnPhone(os: Device['os']): Promise<SqlFile> {
  const { CapacitorSQLite, SQLiteConnection } = await import('@capacitor-community/sqlite');
  const plugin = new SQLiteConnection(CapacitorSQLite);
  // The plugin requires names that end in "SQLite.db". Earlier releases of the app used a plain name in another folder.
  const folder = os === 'ios' ? 'Library/LocalDatabase' : 'default';
  await plugin.moveDatabasesAndAddSuffix(folder, [`${NAME}.db`]).catch(() => undefined);
  // After a reload of the web view, the connection from before is still open.
  await plugin.checkConnectionsConsistency().catch(() => undefined);
  const connection = await plugin.createConnection(NAME, false, 'no-encryption', 1, false);
  await connection.open();
  return { run: (statement, values) => runOnPhone(connection, statement, [...values]) };
}

/** The plugin has a call for each kind of statement. */
async function runOnPhone(connection: SQLiteDBConnection, statement: string, values: SqlValue[]): Promise<Outcome> {
  if (onlyReads(statement)) {
    const { values: rows = [] } = await connection.query(statement, values);
    return { rows: rows as SqlRow[] };
  }
  if (/^\s*(INSERT|REPLACE|UPDATE|DELETE)\b/i.test(statement)) {
    const { changes } = await connection.run(statement, values);
    return { rows: [], lastId: changes?.lastId };
  }
  await connection.execute(statement);
  return { rows: [] };
}

async function openInBrowser(): Promise<SqlFile> {
  const [{ default: initSqlJs }, store] = await Promise.all([import('sql.js/dist/sql-wasm-inline.js'), openStore()]);
  const { Database } = await initSqlJs();
  const saved = (await done(store('readonly').get(NAME))) as Uint8Array | undefined;
  const database = new Database(saved);
  return {
    async run(statement, values) {
      const prepared = database.prepare(statement, [...values]);
      const rows: SqlRow[] = [];
      try {
        while (prepared.step()) rows.push(prepared.getAsObject() as SqlRow);
      } finally {
        prepared.free();
      }
      if (onlyReads(statement)) return { rows };
      const lastId = database.exec('SELECT last_insert_rowid()')[0]?.values[0]?.[0] as number;
      await done(store('readwrite').put(database.export(), NAME));
      return { rows, lastId };
    },
  };
}

async function openStore(): Promise<(mode: IDBTransactionMode) => IDBObjectStore> {
  const opening = indexedDB.open('sql', 1);
  opening.onupgradeneeded = () => opening.result.createObjectStore('files');
  const store = await done(opening);
  return (mode) => store.transaction('files', mode).objectStore('files');
}

function done<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error!);
  });
}
