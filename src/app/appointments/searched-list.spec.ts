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

  it('keeps the text under another filter, which leaves out what is empty', async () => {
    await list.show({ startDate: '03/05/2024', isAllAppointment: 'false' });
    list.text.set(' north ');
    await list.search();
    await list.filter({ startDate: '', subject: 'Trial' });
    expect(asked.slice(1)).toEqual([
      [{ startDate: '03/05/2024', isAllAppointment: 'false', searchString: ' north ' }, 0],
      [{ subject: 'Trial', searchString: ' north ' }, 0],
    ]);
  });

  it('searches for nothing only to end a search', async () => {
    await list.show({});
    list.text.set('  ');
    await list.search();
    expect(asked).toHaveLength(1);
    list.text.set('x');
    await list.search();
    list.text.set('');
    expect(list.canSearch()).toBe(true);
    await list.search();
    expect([asked.at(-1)![0], list.canSearch()]).toEqual([{ searchString: '' }, false]);
  });
});
