/*
 * Checks which criteria a SearchedList sends as its filter and search text change, with a loader
 * that records the criteria and start index of each request.
 */
import { Criteria, SearchedList } from './searched-list';

describe('A list that is searched', () => {
  const asked: [Criteria, number][] = [];
  let list: SearchedList<string>;

  beforeEach(() => {
    asked.length = 0;
    list = new SearchedList((criteria, { startIndex }) => {
      asked.push([criteria, startIndex]);
      return Promise.resolve({ rows: ['A'], total: 2 });
    });
  });

  it('keeps the search text when the filter changes, and drops empty conditions', async () => {
    await list.show({ startDate: '03/05/2024', isAllAppointment: 'false' });
    list.text.set(' north ');
    await list.search();
    // A filter replaces the former conditions instead of adding to them, so isAllAppointment goes
    // too. Only the search text is carried over.
    await list.filter({ startDate: '', subject: 'Trial' });
    expect(asked.slice(1)).toEqual([
      [{ startDate: '03/05/2024', isAllAppointment: 'false', searchString: ' north ' }, 0],
      [{ subject: 'Trial', searchString: ' north ' }, 0],
    ]);
  });

  it('drops the search text for conditions that must show everything', async () => {
    list.text.set('north');
    await list.search();
    // An empty searchString is not the same as a missing one: it overrides the former text and
    // empties the search field.
    await list.filter({ startDate: '03/05/2024', searchString: '' });
    expect([asked.at(-1), list.text()]).toEqual([[{ startDate: '03/05/2024' }, 0], '']);
  });

  it('allows an empty search only to clear the previous one', async () => {
    await list.show({});
    list.text.set('  ');
    await list.search();
    expect(asked).toHaveLength(1);
    list.text.set('x');
    await list.search();
    list.text.set('');
    expect(list.canSearch()).toBe(true);
    // Unlike filter(), search() passes an empty text on. After that, nothing is left to clear.
    await list.search();
    expect([asked.at(-1)![0], list.canSearch()]).toEqual([{ searchString: '' }, false]);
  });
});
