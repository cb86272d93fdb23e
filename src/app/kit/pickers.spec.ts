import { TestBed } from '@angular/core/testing';
import { answered, fakes } from '../../testing/fakes';
import { Pickers } from './pickers';

describe('a list to pick from', () => {
  const list = { title: 'State', rows: ['NY'], label: (row: string) => row, chosen: undefined };

  it.each([
    ['opens once its rows are loaded', (app: ReturnType<typeof fakes>) => Promise.resolve(app), list, 'NY'],
    ['does not open without rows', (app: ReturnType<typeof fakes>) => Promise.resolve(app), undefined, undefined],
    ['does not open over another page', (app: ReturnType<typeof fakes>) => app.tooLate(answered()), list, undefined],
  ])('%s', async (_, load, loaded, picked) => {
    const app = fakes();
    app.results = ['NY'];
    TestBed.configureTestingModule({ providers: app.providers });
    const pick = TestBed.inject(Pickers).pickRow(async () => {
      await load(app);
      return loaded;
    });
    expect([await pick, app.steps.length]).toEqual([picked, picked ? 1 : 0]);
  });
});
