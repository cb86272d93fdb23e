import { inject, Service } from '@angular/core';
import { SqlDatabase, SqlValue } from '../../platform/sql-database';
import { TableName, Tables, tables } from './tables';

/** SQL with a question mark for every value, and the values in that order. */
export interface Condition {
  sql: string;
  values: readonly SqlValue[];
}

/** Returns the condition that all of these columns have these values. */
export function equals(columns: Record<string, string | number>): Condition {
  const terms = Object.keys(columns).map((column) => `${column} = ?`);
  return { sql: terms.join(' AND '), values: Object.values(columns) };
}

/**
 * The only access to the local database. Every value is bound. Statements contain only names of tables and columns,
 * which never come from data.
 */
@Service()
export class SqlService {
  private readonly database = inject(SqlDatabase);
  private prepared: Promise<void> | undefined;

  /** Creates the tables, and adds columns that an older release didn't have. All other methods wait for it. */
  ready(): Promise<void> {
    return (this.prepared ??= this.prepare().catch((error: unknown) => {
      this.prepared = undefined;
      throw error;
    }));
  }

  async executeQuery<T>(statement: string, values: readonly SqlValue[] = []): Promise<T[]> {
    await this.ready();
    return (await this.database.run(statement, values)).rows as T[];
  }

  getTableData<T extends TableName>(
    table: T,
    where?: Condition,
    order?: { column: keyof Tables[T] & string; direction: 'ASC' | 'DESC' },
  ): Promise<Tables[T][]> {
    const sorting = order ? ` ORDER BY ${order.column} ${order.direction}` : '';
    return this.executeQuery(`SELECT * FROM ${table}${clause(where)}${sorting}`, where?.values);
  }

  /** Resolves with the new row's `_id`. Never rejects: if the row can't be written, logs why and returns undefined. */
  async insert<T extends TableName>(table: T, record: Partial<Tables[T]>): Promise<number | undefined> {
    const columns = Object.keys(record);
    const places = columns.map(() => '?').join(',');
    try {
      await this.ready();
      const values = Object.values(record).map(bindable);
      return (await this.database.run(`INSERT INTO ${table} (${columns.join(',')}) VALUES (${places})`, values)).lastId;
    } catch (error) {
      console.error(`Could not write to ${table}`, error);
      return undefined;
    }
  }

  /** Changes only the columns in the record. Without a condition, it changes every row. */
  async update<T extends TableName>(table: T, record: Partial<Tables[T]>, where?: Condition): Promise<void> {
    const assignments = Object.keys(record).map((column) => `${column} = ?`);
    await this.executeQuery(`UPDATE ${table} SET ${assignments.join(', ')}${clause(where)}`, [
      ...Object.values(record).map(bindable),
      ...(where?.values ?? []),
    ]);
  }

  async deleteTableData(table: TableName, where: Condition): Promise<void> {
    await this.executeQuery(`DELETE FROM ${table} WHERE ${where.sql}`, where.values);
  }

  /** Removes every row. The `_id`s of the removed rows are not used again. */
  async truncateTableData(table: TableName): Promise<void> {
    await this.executeQuery(`DELETE FROM ${table}`);
  }

  private async prepare(): Promise<void> {
    for (const [table, columns] of Object.entries(tables)) {
      const definitions = Object.entries(columns).map(([column, type]) => `${column} ${type}`);
      await this.database.run(`CREATE TABLE IF NOT EXISTS ${table} (${definitions.join(',')})`);
      const { rows } = await this.database.run(`PRAGMA table_info(${table})`);
      const found = new Set(rows.map(({ name }) => name));
      for (const [column, type] of Object.entries(columns)) {
        if (!found.has(column)) await this.database.run(`ALTER TABLE ${table} ADD ${column} ${type}`);
      }
    }
    const { rows } = await this.database.run('SELECT version FROM db_version');
    // Earlier releases read this row and expect a 1 in it.
    if (!rows.length) await this.database.run('INSERT INTO db_version (version) VALUES (?)', [1]);
  }
}

const clause = (where?: Condition): string => (where?.sql ? ` WHERE ${where.sql}` : '');

/** Values from the server may be missing, or booleans instead of texts. The driver would store true as 1. */
function bindable(value: unknown): SqlValue {
  return typeof value === 'boolean' ? String(value) : ((value ?? null) as SqlValue);
}
