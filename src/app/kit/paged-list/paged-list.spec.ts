/*
 * Drives a `PagedList` with pages of two rows by hand. Each request is noted and stays open until
 * the test answers it, so the state can be checked while a page is loading, and answers can come
 * in any order. Only the test of the page sizes uses a list of its own that answers at once.
 */
import { PageAnswer, PagedList } from './paged-list';

describe('PagedList', () => {
  /** The start index and number of each requested page. */
  let asked: string[];
  // The resolvers of the requests, in the order in which these were made.
  let answers: ((answer: PageAnswer<string>) => void)[];
  let list: PagedList<string>;
  // Without rows the text starts with the space, as in ' failed'.
  const shown = () => `${list.rows().join('')} ${list.status()}`;

  beforeEach(() => {
    asked = [];
    answers = [];
    list = new PagedList(2, ({ startIndex, page }) => {
      asked.push(`${startIndex}/${page}`);
      return new Promise((resolve) => answers.push(resolve));
    });
  });

  // Each character becomes a row: 'ab' is a page of two rows. An empty text is a page without
  // rows, while undefined means no answer.
  async function answer(rows: string | undefined, total = 5, question = answers.length - 1): Promise<void> {
    await tell(rows === undefined ? undefined : { rows: [...rows], total }, question);
  }
  async function tell(page: PageAnswer<string>, question = answers.length - 1): Promise<void> {
    answers[question]!(page);
    // Lets the list, which awaits the same promise, take in the page before the test goes on.
    await Promise.resolve();
  }

  it('loads page by page to the end', async () => {
    void list.reload();
    // Ignored, as the first page is still loading; `asked` below has no entry for it.
    void list.next();
    await answer('ab');
    void list.next();
    void list.next();
    await answer('cd');
    void list.next();
    await answer('e');
    void list.next();
    expect([asked, shown()]).toEqual([['0/0', '2/1', '4/2'], 'abcde end']);
  });

  it('ends at an empty page, even if the server counts more rows', async () => {
    void list.reload();
    await answer('ab');
    void list.next();
    await answer('');
    expect(shown()).toBe('ab end');
  });

  it('requests a failed page again', async () => {
    void list.reload();
    await answer(undefined);
    expect(shown()).toBe(' failed');
    void list.next();
    await answer('ab');
    void list.next();
    await answer(undefined);
    void list.next();
    expect([asked, shown()]).toEqual([['0/0', '0/0', '2/1', '2/1'], 'ab loading']);
  });

  it('goes on with the next page after a page with too few rows', async () => {
    void list.reload();
    await answer('a');
    void list.next();
    // One row is less than a page but counts as one: the next request starts at row 1 and is for
    // page 1, as 1 / 2 is rounded up.
    expect(asked).toEqual(['0/0', '1/1']);
  });

  it('is empty and refused after a refused first page, until the next answer', async () => {
    void list.reload();
    await answer('ab');
    void list.reload();
    await tell('refused');
    expect([shown(), list.isRefused()]).toEqual([' end', true]);
    // No answer and an empty page both clear the refusal, though the first leaves the list failed
    // and the second at its end.
    for (const rows of [undefined, '']) {
      void list.reload();
      await answer(rows);
      expect(list.isRefused()).toBe(false);
    }
  });

  it('keeps its rows if a later page is refused, and requests that page again', async () => {
    void list.reload();
    await answer('ab');
    void list.next();
    await tell('refused');
    expect([shown(), list.isRefused()]).toEqual(['ab failed', false]);
    void list.next();
    expect(asked.at(-1)).toBe('2/1');
  });

  it('distinguishes a failed later page from a failed reload, after which it goes on as before', async () => {
    void list.reload();
    await answer('ab');
    void list.next();
    await answer(undefined);
    expect([shown(), list.isGrowing()]).toEqual(['ab failed', true]);
    void list.reload();
    await answer(undefined);
    // A failed reload restores the status that the last loaded page left: idle here with 2 of 5
    // rows, but 'end' below, once 'cde' has made it five.
    expect([shown(), list.isGrowing()]).toEqual(['ab idle', false]);
    void list.next();
    await answer('cde');
    void list.reload();
    await answer(undefined);
    // The last request is the reload, so the one before it shows where the list went on.
    expect([asked.at(-2), shown()]).toEqual(['2/1', 'abcde end']);
  });

  it('keeps its rows during a reload, but not for another search', async () => {
    void list.reload();
    await answer('ab');
    void list.reload();
    expect(shown()).toBe('ab loading');
    await answer('xy');
    void list.reload(true);
    expect(shown()).toBe(' loading');
  });

  it('asks for all pages that it has when it reloads, but not for another search', async () => {
    const sizes: number[] = [];
    list = new PagedList(2, ({ size }) => {
      sizes.push(size);
      return Promise.resolve({ rows: ['a', 'b', 'c'].slice(0, size), total: 9 });
    });
    await list.reload();
    await list.next();
    await list.next();
    await list.reload();
    await list.reload(true);
    // Three pages of two rows make the reload ask for 6. Another search drops the rows first, so
    // it asks for 2 again.
    expect(sizes).toEqual([2, 2, 2, 6, 2]);
  });

  it('drops a late answer to an older request', async () => {
    void list.reload();
    void list.reload(true);
    // Answers the second request first. Its three rows are the whole total, hence 'end'.
    await answer('new', 3, 1);
    await answer('old', 3, 0);
    expect(shown()).toBe('new end');
  });
});
