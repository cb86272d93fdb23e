/*
 * Renders the modal for several background checks, and compares the status lines and the presence
 * of the report button with what each record should give. The rows cover one kind of check, both
 * kinds in one record, and statuses that are null.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Arrivals } from '../../core/ui/arrivals';
import { NsorRepDetailsModalPage } from './nsor-rep-details-modal.page';

const nsor = { backgroundCheckType: 'NSOR', docStatus: 'MEETS REQUIREMENT' };

// A null status still shows its label, with nothing after it. For a CBC it also keeps the report
// button, since only the exact status "incomplete" takes that away.
it.each<[object, string[], boolean]>([
  [nsor, ['NSOR Status: Meets Requirement'], false],
  [{ typeCode: 'CBC', cbcStatus: 'inprogress' }, ['CBC Status: Inprogress'], true],
  [{ typeCode: 'CBC', cbcStatus: 'incomplete' }, ['CBC Status: Incomplete'], false],
  [{ ...nsor, typeCode: 'CBC', cbcStatus: 'pass' }, ['NSOR Status: Meets Requirement', 'CBC Status: Pass'], true],
  [{ ...nsor, docStatus: null, typeCode: 'CBC', cbcStatus: null }, ['NSOR Status: ', 'CBC Status: '], true],
])('the background check %j shows %j, and a link to its report: %s', async (selectedDocument, statuses, hasReport) => {
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular({ animated: false }),
      { provide: IonModalToken, useValue: {} },
      { provide: Arrivals, useValue: { url: signal('/here') } },
    ],
  });
  const fixture = TestBed.createComponent(NsorRepDetailsModalPage);
  fixture.componentRef.setInput('selectedDocument', selectedDocument);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  expect([...page.querySelectorAll('.info p')].map(({ textContent }) => textContent)).toEqual(statuses);
  // The selector is limited to the content, so a button in the toolbar doesn't count as the link.
  expect(!!page.querySelector('ion-content ion-button')).toBe(hasReport);
});
