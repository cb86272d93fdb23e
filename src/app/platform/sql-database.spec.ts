/*
 * Runs statements through the real SQLite plugin's JavaScript, with a fake native side beneath it.
 * The fake answers each call by its method name and records those that carry a statement, so a
 * test sees which plugin method was chosen and what it received.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { SqlDatabase } from './sql-database';

describe('SqlDatabase on a phone', () => {
  /** The plugin's calls: method, statement, values. */
  let calls: unknown[][];

  beforeEach(() => {
    calls = [];
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    const methods = ['moveDatabasesAndAddSuffix', 'checkConnectionsConsistency', 'createConnection', 'open'];
    // The keys also decide what is recorded: methods that open the file have no answer here and
    // stay out of `calls`.
    const answers = { query: { values: [{ _id: 1 }] }, run: { changes: { lastId: 7 } }, execute: {} };
    const PluginHeaders = [
      {
        name: 'CapacitorSQLite',
        methods: [...methods, ...Object.keys(answers)].map((name) => ({ name, rtype: 'promise' })),
      },
    ];
    const nativePromise = (_: string, method: string, options: Record<string, unknown>) => {
      const answer = answers[method as keyof typeof answers] as object | undefined;
      // The plugin names the text "statements" for execute, but "statement" for query and run.
      if (answer) calls.push([method, options['statement'] ?? options['statements'], options['values']]);
      // A new installation has no database of an earlier release.
      return method === 'moveDatabasesAndAddSuffix'
        ? Promise.reject(new Error('No such folder'))
        : Promise.resolve(answer);
    };
    // What a phone puts into the page so that it can call the plugins.
    Object.assign(Capacitor, { PluginHeaders, nativePromise });
  });
  // Capacitor is one shared object, so what was assigned to it would outlast the test.
  afterEach(() => Object.assign(Capacitor, { PluginHeaders: undefined, nativePromise: undefined }));

  // The second row starts with a line break and lower case, which the choice of method must
  // tolerate. An update passes on lastId too, as it shares the call with an insert.
  it.each([
    ['SELECT _id FROM geo_caching WHERE _id = ?', 'query', { rows: [{ _id: 1 }] }],
    ['\n  select _id\n  from geo_caching where _id = ?', 'query', { rows: [{ _id: 1 }] }],
    ['INSERT INTO geo_caching (_id) VALUES (?)', 'run', { rows: [], lastId: 7 }],
    ['update geo_caching set _id = ?', 'run', { rows: [], lastId: 7 }],
  ])('runs %j with its values', async (statement, method, outcome) => {
    expect(await TestBed.inject(SqlDatabase).run(statement, [1])).toEqual(outcome);
    expect(calls).toEqual([[method, statement, [1]]]);
  });
});
