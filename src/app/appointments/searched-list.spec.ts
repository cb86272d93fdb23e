import { Criteria, PageAnswer, SearchedList } from './searched-list';

describe('A list that is searched', () => {
  const asked: [Criteria, number][] = [];
  let answers: PageAnswer<string>[];
  let list: SearchedList<string>;

  beforeEach(() => {
    asked.length = 0;
    answers = [];
    list = new SearchedList((criteria, startIndex) => {
      asked.push([criteria, startIndex]);
      return Promise.resolve(answers.length ? answers.shift() : { rows: ['A'], total: 2 });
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

  it('tells a refusal from no answer, and from an empty list', async () => {
    const state = () => [list.isRefused(), list.pages.status()];
    answers = ['refused', undefined, { rows: [], total: 0 }];
    await list.show({});
    expect(state()).toEqual([true, 'end']);
    await list.show({});
    expect(state()).toEqual([false, 'failed']);
    await list.show({});
    expect(state()).toEqual([false, 'end']);
  });

  it('keeps its rows when a later page is refused, and asks for it again', async () => {
    answers = [{ rows: ['A'], total: 2 }, 'refused', { rows: ['B'], total: 2 }];
    await list.show({});
    await list.pages.next();
    expect([list.pages.rows(), list.isRefused()]).toEqual([['A'], false]);
    await list.pages.next();
    expect([list.pages.rows(), asked.at(-1)![1]]).toEqual([['A', 'B'], 1]);
  });
});
