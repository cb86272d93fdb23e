/*
 * Checks which docType RepRequirementRequests sends when it loads the details of a requirement.
 */
import { TestBed } from '@angular/core/testing';
import { fakes } from '../../../testing/fakes';
import { SelectedRepDetails } from '../selected-rep-details';
import { RepRequirementRequests } from './rep-requirement-requests';

// Either the flag on the requirement or the policy list is enough for "sharable". Only a document
// with neither is "nonSharable".
it.each([
  ['a document that serves all accounts', { templateAutoAssignable: true }, 'document', 'sharable'],
  ['a policy', {}, 'policy', 'sharable'],
  ['a document for one account', {}, 'document', 'nonSharable'],
] as const)('hospital staff get the details of %s', async (_, selectedDocument, docType, type) => {
  const around = fakes();
  TestBed.configureTestingModule({ providers: [around.providers] });
  const selectedRep = { customerOid: 'CUS1' } as SelectedRepDetails;
  const arrival = { selectedDocument, userOid: 'REP1', vendorOid: 'VEN1', docType, selectedRep };
  await TestBed.inject(RepRequirementRequests).load(arrival);
  // Expecting exactly one step also proves that loading makes no second request.
  expect(around.steps).toEqual([expect.stringContaining(`docType=${type}&`)]);
});
