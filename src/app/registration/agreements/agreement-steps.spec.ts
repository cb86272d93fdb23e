/*
 * Checks the rules for the disclosures without a page: when a list of them is complete, which
 * fields the form reports as missing, and what the request contains after a yes or a no. The three
 * sample rows stand for an untouched, a complete and a half-filled disclosure.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { applyEach, form } from '@angular/forms/signals';
import { Agreement, conflictSummary, disclosureRules, isDisclosed, newAgreements } from './agreement-steps';

const empty = { organization: '', person: '', natureOfRelationship: '' };
const whole = { ...empty, organization: 'Brightline', person: 'Kim', natureOfRelationship: 'Siblings' };
const part = { ...empty, organization: 'Brightline' };

describe('the agreements', () => {
  // The last case has a complete row, but the half-filled one next to it still spoils the whole
  // list.
  it.each([
    [[empty, empty, empty], false],
    [[empty, whole, empty], true],
    [[whole, part, empty], false],
  ])('need at least one disclosure, and no incomplete ones: %j', (disclosures, passes) => {
    expect(isDisclosed(disclosures)).toBe(passes);
  });

  it('require all fields of a disclosure once one is filled in', () => {
    // A signal form needs an injection context, which a plain test does not have.
    const disclosures = TestBed.runInInjectionContext(() =>
      form(signal([part, whole, empty]), (disclosures) => applyEach(disclosures, disclosureRules)),
    );
    // The first row has one of three fields filled in, so two errors remain. The untouched row has
    // none.
    const missing = [...disclosures].map((disclosure) => disclosure().errorSummary().length);
    expect(missing).toEqual([2, 0, 0]);
  });

  it('send all rows after a yes, and none after a no', () => {
    const [first, second, third] = newAgreements() as [Agreement, Agreement, Agreement];
    const disclosures = [whole, empty, empty];
    const agreements = [
      { ...first, answer: false, disclosures },
      { ...second, answer: true, disclosures },
      { ...third, answer: false },
    ];
    const row = { actorOid: 'VR1', typeCode: 'serve' };
    const nothing = { organization: '', person: '', natureOfRelationship: '' };
    // There is no `relatList`, although the first agreement has a filled-in row, because its
    // answer is no. The numbers start at 4, because the step before takes up 1 to 3 even if its
    // rows are not sent.
    expect(conflictSummary(agreements, 'VR1')).toEqual({
      cfiRelationship: 'false',
      cfiBoardAffl: 'true',
      cfiCompensation: 'false',
      vendorRepOid: 'VR1',
      serveList: [
        { ...row, seq: 4, organization: 'Brightline', person: 'Kim', natureOfRelationship: 'Siblings' },
        { ...row, seq: 5, ...nothing },
        { ...row, seq: 6, ...nothing },
      ],
    });
  });
});
