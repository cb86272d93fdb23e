/*
 * Renders the list with a few rows and works it from outside, through search events and clicks.
 * The tests read back the rows shown, the status text and the checked row, each time after the
 * fixture has settled.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { PickListComponent } from './pick-list.component';

/**
 * 'main' is also inside "DOMAIN", and "north" occurs both as a word of its own and at the start of
 * a longer one, so the searches below can tell these cases apart.
 */
const rows = ['Main Campus', 'DOMAIN HOSPITAL', 'Twin North Tower', 'Northfield'].map((id) => ({ id }));

describe('a list to pick from', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false })] }));

  async function open(inputs: object = {}) {
    const fixture = TestBed.createComponent(PickListComponent<{ id: string }>);
    // `inputs` comes last, so a test can replace a default such as `rows`.
    const all = { name: 'Select location', rows, label: ({ id }: { id: string }) => id, ...inputs };
    for (const [name, value] of Object.entries(all)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const shown = () => [...page.querySelectorAll<HTMLElement>('[role=radio]')].map((row) => row.textContent.trim());
    const search = async (text: string) => {
      page.querySelector('ion-searchbar')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value: text } }));
      await fixture.whenStable();
    };
    // The status element must exist even while it has nothing to say, or this would throw.
    return { fixture, page, shown, search, said: () => page.querySelector('[role=status]')!.textContent.trim() };
  }

  // Case doesn't matter and a match may start within a word. A leading space counts, so ' north'
  // leaves out "Northfield", but a text of spaces alone finds every row.
  it.each([
    ['main', ['Main Campus', 'DOMAIN HOSPITAL']],
    ['NORTH', ['Twin North Tower', 'Northfield']],
    [' north', ['Twin North Tower']],
    ['  ', rows.map(({ id }) => id)],
  ])('for "%s", finds %j', async (text, found) => {
    const { shown, search, said } = await open();
    await search(text);
    expect([shown(), said()]).toEqual([found, '']);
  });

  it('searches the other rows if one has no text', async () => {
    // For the empty object `label` returns undefined, despite its type.
    const { shown, search } = await open({ rows: [{}, ...rows] });
    await search('twin');
    expect(shown()).toEqual(['Twin North Tower']);
  });

  it('shows that nothing was found until the search is cleared', async () => {
    const { shown, search, said } = await open();
    await search('xyz');
    expect([shown(), said()]).toEqual([[], 'No Result found for this filter.']);
    await search('');
    expect([shown().length, said()]).toEqual([4, '']);
  });

  it('emits the tapped row, and leaves the mark to the caller', async () => {
    const { fixture, page } = await open({ chosen: rows[0] });
    const picked: unknown[] = [];
    fixture.componentInstance.picked.subscribe((row) => picked.push(row));
    const marked = () => [...page.querySelectorAll('[aria-checked=true]')].map((row) => row.textContent.trim());
    page.querySelectorAll<HTMLElement>('[role=radio]')[3]!.click();
    await fixture.whenStable();
    // The click emits the fourth row, yet the first stays checked until `chosen` changes.
    expect([picked, marked()]).toEqual([[rows[3]], ['Main Campus']]);
    fixture.componentRef.setInput('chosen', rows[3]);
    await fixture.whenStable();
    expect(marked()).toEqual(['Northfield']);
  });
});
