import { TestBed } from '@angular/core/testing';
import { SqlDatabase } from '../../platform/sql-database';
import { equals, SqlService } from './sql.service';
import { PlannedVisitRecord } from './tables';

describe('SqlService', () => {
  it('keeps what it is given, whatever characters it holds, also after a restart', async () => {
    const purpose = `O'Neil"; DROP TABLE user_plan_visit; --`;
    await TestBed.inject(SqlService).insert('user_plan_visit', { purpose, qrCodeSize: 115 });

    TestBed.resetTestingModule();
    const rows = await TestBed.inject(SqlService).getTableData('user_plan_visit', equals({ purpose }));
    expect(rows).toEqual([expect.objectContaining({ _id: 1, purpose, qrCodeSize: 115, timeOfVisit: null })]);
  });

  it('takes over the tables of an older release', async () => {
    const database = TestBed.inject(SqlDatabase);
    await database.run('CREATE TABLE user_plan_visit (_id INTEGER PRIMARY KEY AUTOINCREMENT,purpose TEXT)');
    await database.run('CREATE TABLE db_version (_id INTEGER PRIMARY KEY AUTOINCREMENT,version INTEGER)');
    await database.run('INSERT INTO user_plan_visit (purpose) VALUES (?)', ['Trial']);
    await database.run('INSERT INTO db_version (version) VALUES (?)', [1]);

    const sql = TestBed.inject(SqlService);
    await sql.update('user_plan_visit', { timeZoneArea: 'Eastern' });
    const rows = await sql.getTableData('user_plan_visit');
    expect(rows).toEqual([expect.objectContaining({ purpose: 'Trial', timeZoneArea: 'Eastern', badgeStatus: null })]);
    expect(await sql.getTableData('db_version')).toEqual([{ _id: 1, version: 1 }]);
  });

  it('writes flags as texts and what is missing as null', async () => {
    const sql = TestBed.inject(SqlService);
    const reply = { enableDigitalBadge: true, purpose: undefined } as unknown as Partial<PlannedVisitRecord>;
    await sql.insert('user_plan_visit', reply);
    expect(await sql.getTableData('user_plan_visit')).toEqual([
      expect.objectContaining({ enableDigitalBadge: 'true', purpose: null }),
    ]);
  });

  it('changes, sorts and deletes by condition, and goes on counting in an emptied table', async () => {
    const sql = TestBed.inject(SqlService);
    for (const customerOid of ['A', 'B', 'C']) await sql.insert('geo_caching', { customerOid, radius: 1 });
    await sql.update('geo_caching', { radius: 2 }, equals({ customerOid: 'B', radius: 1 }));
    await sql.deleteTableData('geo_caching', equals({ customerOid: 'A' }));
    const rows = await sql.getTableData('geo_caching', undefined, { column: '_id', direction: 'DESC' });
    expect(rows.map(({ customerOid, radius }) => [customerOid, radius])).toEqual([
      ['C', 1],
      ['B', 2],
    ]);

    await sql.truncateTableData('geo_caching');
    expect(await sql.getTableData('geo_caching')).toEqual([]);
    expect(await sql.insert('geo_caching', { customerOid: 'D' })).toBe(4);
  });

  it('gives no id for a row that could not be written, and says why in the log', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    expect(await TestBed.inject(SqlService).insert('geo_caching', {})).toBeUndefined();
    expect(log).toHaveBeenCalledOnce();
  });

  it('tries again after a start that failed', async () => {
    const sql = TestBed.inject(SqlService);
    vi.spyOn(TestBed.inject(SqlDatabase), 'run').mockRejectedValueOnce(new Error('No room'));
    await expect(sql.getTableData('geo_caching')).rejects.toThrow('No room');
    expect(await sql.getTableData('geo_caching')).toEqual([]);
  });
});
