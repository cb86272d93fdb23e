/*
 * Exercises the SQL layer through its public methods, and goes to SqlDatabase directly only to set
 * up old tables or to make a statement fail. The service prepares the tables on its first access
 * rather than on creation, so a test can arrange the database before that call. Expected ids rely
 * on each test starting with empty tables.
 */
import { TestBed } from '@angular/core/testing';
import { SqlDatabase } from '../../platform/sql-database';
import { equals, SqlService } from './sql.service';
import { PlannedVisitRecord } from './tables';

describe('SqlService', () => {
  it('stores texts with any characters, and keeps them after a restart', async () => {
    // Quotes of both kinds and a whole statement would break the INSERT if the text were pasted
    // into it instead of bound.
    const purpose = `O'Neil"; DROP TABLE user_plan_visit; --`;
    await TestBed.inject(SqlService).insert('user_plan_visit', { purpose, qrCodeSize: 115 });

    // Discards the services, so the next SqlService prepares the tables anew and must leave the
    // existing rows alone.
    TestBed.resetTestingModule();
    const rows = await TestBed.inject(SqlService).getTableData('user_plan_visit', equals({ purpose }));
    expect(rows).toEqual([expect.objectContaining({ _id: 1, purpose, qrCodeSize: 115, timeOfVisit: null })]);
  });

  it('adds the missing columns to the tables of an older release', async () => {
    const database = TestBed.inject(SqlDatabase);
    await database.run('CREATE TABLE user_plan_visit (_id INTEGER PRIMARY KEY AUTOINCREMENT,purpose TEXT)');
    await database.run('CREATE TABLE db_version (_id INTEGER PRIMARY KEY AUTOINCREMENT,version INTEGER)');
    await database.run('INSERT INTO user_plan_visit (purpose) VALUES (?)', ['Trial']);
    await database.run('INSERT INTO db_version (version) VALUES (?)', [1]);

    const sql = TestBed.inject(SqlService);
    // This first call triggers the preparation, which has to add timeZoneArea before the UPDATE
    // can name it. Without a condition the change applies to every row, here just one.
    await sql.update('user_plan_visit', { timeZoneArea: 'Eastern' });
    const rows = await sql.getTableData('user_plan_visit');
    expect(rows).toEqual([expect.objectContaining({ purpose: 'Trial', timeZoneArea: 'Eastern', badgeStatus: null })]);
    // The version row was already there, so no second one is inserted.
    expect(await sql.getTableData('db_version')).toEqual([{ _id: 1, version: 1 }]);
  });

  it('stores booleans as texts and missing values as null', async () => {
    const sql = TestBed.inject(SqlService);
    // The cast lets through what the record type forbids but a server's reply may contain.
    const reply = { enableDigitalBadge: true, purpose: undefined } as unknown as Partial<PlannedVisitRecord>;
    await sql.insert('user_plan_visit', reply);
    expect(await sql.getTableData('user_plan_visit')).toEqual([
      expect.objectContaining({ enableDigitalBadge: 'true', purpose: null }),
    ]);
  });

  it('updates, sorts and deletes by condition, and does not reuse the ids of an emptied table', async () => {
    const sql = TestBed.inject(SqlService);
    for (const customerOid of ['A', 'B', 'C']) await sql.insert('geo_caching', { customerOid, radius: 1 });
    // Both columns must match, as the terms are joined with AND.
    await sql.update('geo_caching', { radius: 2 }, equals({ customerOid: 'B', radius: 1 }));
    await sql.deleteTableData('geo_caching', equals({ customerOid: 'A' }));
    const rows = await sql.getTableData('geo_caching', undefined, { column: '_id', direction: 'DESC' });
    expect(rows.map(({ customerOid, radius }) => [customerOid, radius])).toEqual([
      ['C', 1],
      ['B', 2],
    ]);

    await sql.truncateTableData('geo_caching');
    expect(await sql.getTableData('geo_caching')).toEqual([]);
    // Ids 1 to 3 went to A, B and C. The count goes on at 4 although the table is empty, so an old
    // id can't come to mean a new row.
    expect(await sql.insert('geo_caching', { customerOid: 'D' })).toBe(4);
  });

  it('returns no id if a row cannot be written, and logs the error', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    // An empty record yields an INSERT without columns, which SQLite rejects as a syntax error.
    expect(await TestBed.inject(SqlService).insert('geo_caching', {})).toBeUndefined();
    expect(log).toHaveBeenCalledOnce();
  });

  it('prepares the tables again after a failure', async () => {
    const sql = TestBed.inject(SqlService);
    // Only the first statement fails; later calls reach the real database. If the service kept the
    // rejected promise, the second read would fail too.
    vi.spyOn(TestBed.inject(SqlDatabase), 'run').mockRejectedValueOnce(new Error('No room'));
    await expect(sql.getTableData('geo_caching')).rejects.toThrow('No room');
    expect(await sql.getTableData('geo_caching')).toEqual([]);
  });
});
