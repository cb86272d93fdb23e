import { Page, PagedList } from './paged-list';

describe('PagedList', () => {
  let asked: number[];
  let answers: ((page: Page<string> | undefined) => void)[];
  let list: PagedList<string>;
  const shown = () => `${list.rows().join('')} ${list.status()}`;

  beforeEach(() => {
    asked = [];
    answers = [];
    list = new PagedList((startIndex) => {
      asked.push(startIndex);
      return new Promise((resolve) => answers.push(resolve));
    });
  });

  async function answer(rows: string | undefined, total = 5, question = answers.length - 1): Promise<void> {
    answers[question]!(rows === undefined ? undefined : { rows: [...rows], total });
    await Promise.resolve();
  }

  it('grows page by page to its end', async () => {
    void list.reload();
    void list.next();
    await answer('ab');
    void list.next();
    void list.next();
    await answer('cd');
    void list.next();
    await answer('e');
    void list.next();
    expect([asked, shown()]).toEqual([[0, 2, 4], 'abcde end']);
  });

  it('ends where the server has no more rows, whatever it counts', async () => {
    void list.reload();
    await answer('ab');
    void list.next();
    await answer('');
    expect(shown()).toBe('ab end');
  });

  it('asks again for a page that failed', async () => {
    void list.reload();
    await answer(undefined);
    expect(shown()).toBe(' failed');
    void list.next();
    await answer('ab');
    void list.next();
    await answer(undefined);
    void list.next();
    expect([asked, shown()]).toEqual([[0, 0, 2, 2], 'ab loading']);
  });

  it('keeps its rows until it is loaded anew, but not for another question', async () => {
    void list.reload();
    await answer('ab');
    void list.reload();
    expect(shown()).toBe('ab loading');
    await answer('xy');
    void list.reload(true);
    expect(shown()).toBe(' loading');
  });

  it('drops the answer to an older question, whenever it comes', async () => {
    void list.reload();
    void list.reload(true);
    await answer('new', 3, 1);
    await answer('old', 3, 0);
    expect(shown()).toBe('new end');
  });
});
