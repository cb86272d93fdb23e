/*
 * Enters the page with different records and checks the segments shown, the document types asked
 * for and the records passed on. `take` returns what `enter` was last given, while loads and
 * opened addresses are collected in `asked` and `opened`. Setting `url` to the page's address
 * makes the real `whenEntered` call the page.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt } from '../../../testing/fakes';
import { Arrivals } from '../../core/ui/arrivals';
import { DocTypes, RequirementsService } from '../requirements.service';
import { AccountSpecificDocumentsComponent } from './account-specific-documents.component';

describe("an account's documents", () => {
  // No value equals another here, so setting '/here' a second time still notifies the page's
  // effect. With the usual comparison, coming back wouldn't count as entering.
  const url = signal('', { equal: () => false });
  const selectedDocument = { customerOid: 'CUS1', customerCompanyName: 'Northfield Health' };
  let handed: object | undefined;
  let asked: string[];
  let opened: [string, object][];
  let page: HTMLElement;

  beforeEach(() => {
    asked = [];
    opened = [];
    url.set('');
    const load = (docTypes: DocTypes, _: number, customerOid: string) => {
      asked.push(`${docTypes} of ${customerOid}`);
      return Promise.resolve({ rows: [{ docWhat: 'HIPAA' }], total: 1 });
    };
    const open = (address: string, records: object) => Promise.resolve(opened.push([address, records]));
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt('/here'),
        { provide: Arrivals, useValue: { url, take: () => handed, open } },
        { provide: RequirementsService, useValue: { load } },
      ],
    });
  });

  // Without records it stands for a return to the page, where `take` has nothing to give.
  async function enter(records?: object): Promise<void> {
    handed = records;
    url.set('/here');
    await settled();
  }
  // The first tick runs the effect that enters the page. The five turns let the promises of the
  // load settle, and the second tick renders the rows.
  const settled = async () => {
    TestBed.tick();
    for (let turn = 0; turn < 5; turn++) await Promise.resolve();
    TestBed.tick();
  };
  const segments = () => [...page.querySelectorAll('ion-segment-button')].map(({ textContent }) => textContent.trim());

  // The address is still empty at this point, so creating the page doesn't enter it yet.
  beforeEach(() => {
    page = TestBed.createComponent(AccountSpecificDocumentsComponent).nativeElement as HTMLElement;
  });

  // Common is offered only to those who come from the accounts page. In the third case it is asked
  // for but not shown, so Account takes its place; in the last one nothing is asked for and the
  // initial Account stays.
  it.each([
    ['manage-accounts', 'Optional', ['Common', 'Account', 'Optional'], 'optional'],
    ['manage-accounts', 'Common', ['Common', 'Account', 'Optional'], 'common'],
    ['document-account', 'Common', ['Account', 'Optional'], 'common,account'],
    ['document-account', '', ['Account', 'Optional'], 'common,account'],
  ])('opened from %s with "%s" show the segments %j', async (isFrom, popFrom, names, docTypes) => {
    await enter({ selectedDocument, isFrom, popFrom });
    expect([segments(), asked]).toEqual([names, [`${docTypes} of CUS1`]]);
  });

  it('keep their segment when the user comes back', async () => {
    await enter({ selectedDocument, isFrom: 'manage-accounts', popFrom: 'Optional' });
    // Neither this return nor the next arrival names a segment, so all three loads ask for the
    // optional documents.
    await enter();
    await enter({ selectedDocument });
    expect([segments().length, asked]).toEqual([3, Array(3).fill('optional of CUS1')]);
  });

  // The page's own `isFrom` and the segment are joined with a hyphen, and Common is the one that
  // comes without `tabFrom`.
  it.each([
    ['Optional', { accountsFrom: 'accountSpecific', tabFrom: 'Optional', isFrom: 'manage-accounts-Optional' }],
    ['Common', { accountsFrom: 'accountSpecificCommon', isFrom: 'manage-accounts-Common' }],
  ])("tell the requirement's page that it was opened under %s", async (popFrom, from) => {
    await enter({ selectedDocument, isFrom: 'manage-accounts', popFrom });
    page.querySelector<HTMLElement>('app-requirement-row ion-item')!.click();
    const records = { selectedDocument: { docWhat: 'HIPAA' }, selectedFromAccount: selectedDocument, ...from };
    expect(opened).toEqual([['/document-requirement-details', records]]);
  });
});
