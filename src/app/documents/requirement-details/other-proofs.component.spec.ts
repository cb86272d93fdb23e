/*
 * Renders the alternatives to a document and checks their texts and what a purchase leaves behind.
 * Each test passes its details to show, which creates the component with a fake Arrivals and
 * returns the rendered element. PricingService isn't replaced, so the last test can read from it
 * what the click has stored.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Arrivals } from '../../core/ui/arrivals';
import { PricingService } from '../../session/purchase/pricing.service';
import { RepAccount } from '../../session/registration/rep-account';
import { DocumentMetaDataSummary } from '../document-details';
import { OtherProofsComponent } from './other-proofs.component';

/**
 * The status is written in lower case on purpose of the check below, which expects the display
 * name 'Expiring' and not the raw value.
 */
const check = { templateType: 'CBC', bgStatus: 'expiring' };

describe('the alternatives to a document', () => {
  const open = vi.fn(() => Promise.resolve(true));
  const selectedFromAccount = { customerOid: 'CUS1' } as RepAccount;

  // The default status 'Missing' makes the course wanted, while 'Verified' counts as passed and
  // hides it.
  async function show(details: DocumentMetaDataSummary, docStatus = 'Missing'): Promise<HTMLElement> {
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ animated: false }), { provide: Arrivals, useValue: { open } }],
    });
    const fixture = TestBed.createComponent(OtherProofsComponent);
    const selectedDocument = { trainingTemplate: true, docStatus, featureOid: 'F1' };
    const isFrom = 'manage-accounts-Optional';
    // Both inputs are required, so they must be set before the first rendering reads them.
    fixture.componentRef.setInput('arrival', { selectedDocument, selectedFromAccount, isFrom });
    fixture.componentRef.setInput('details', details);
    // Waits until the inputs have been rendered; the element would still be empty before that.
    await fixture.whenStable();
    return fixture.nativeElement as HTMLElement;
  }

  // The days count only for a course that can be launched: 3 days leave '$ Purchase Now' as it is,
  // but 5 days replace 'Launch Now'. A check that is still to be bought shows no status, although
  // its details have one.
  it.each<[string, DocumentMetaDataSummary, string]>([
    ['a course to buy', { featureAction: 'PURCHASE_NOW', daysRemaining: 3 }, '$ Purchase Now'],
    ['a course to start', { featureAction: 'LAUNCH_NOW' }, 'Launch Now'],
    ['a course to continue', { featureAction: 'LAUNCH_NOW', daysRemaining: 5 }, '5 days left to complete'],
    ['no course', {}, ''],
    ['a background check to buy', { ...check, featureAction: 'Purchase Now' }, '$ Purchase Now'],
    [
      'a background check to renew',
      { ...check, featureAction: 'Renew Now', bgValidityText: 'Valid until', bgValidityDate: '03/05/2024' },
      'Renew Now Backgrounds Online Status: Expiring Valid until: 03/05/2024',
    ],
  ])('include %s', async (_, details, text) => {
    // Collapses the template's line breaks and indentation, so texts from several elements can be
    // compared as one line.
    expect((await show(details)).textContent.replace(/\s+/g, ' ').trim()).toBe(text);
  });

  it('include no course that the representative has passed', async () => {
    expect((await show({ featureAction: 'LAUNCH_NOW' }, 'Verified')).textContent.trim()).toBe('');
  });

  it('remember where a purchase began, to return there', async () => {
    // The details have the id F2 and the requirement has F1. Expecting F2 below proves that a
    // purchase takes the id from the details.
    const page = await show({ featureAction: 'PURCHASE_NOW', featureOid: 'F2', courseName: 'HIPAA' });
    page.querySelector('ion-button')!.click();
    expect(open).toHaveBeenCalledExactlyOnceWith('/pricing-model');
    const { selectedCourse, addOnSelectedId$, whereRouterFrom$ } = TestBed.inject(PricingService);
    // The account arrives as selectedFromAccount but is stored with the course as selectedAccount.
    const origin = { isFrom: 'manage-accounts-Optional', selectedAccount: selectedFromAccount };
    expect(selectedCourse).toMatchObject({ name: 'HIPAA', ...origin });
    expect([addOnSelectedId$.value, whereRouterFrom$.value]).toEqual(['F2', 'account']);
  });
});
