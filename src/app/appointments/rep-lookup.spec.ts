import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Arrivals } from '../core/ui/arrivals';
import { Modals } from '../core/ui/modals';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { RepDetails } from '../provider/rep-details/rep-details';
import { RepLookup } from './rep-lookup';

it('shows one representative at a time, or says that it can not', async () => {
  const replies: (object | undefined)[] = [
    { userDetails: { vendorOid: 'VEN1', userOid: 'REP1' } },
    { userDetails: { firstName: 'Priya', lastName: 'Nair', workPhone: '1', userId: 'priya', legalName: 'Cobalt' } },
    // Of the next one, the servers know less.
    { userDetails: { userOid: 'REP2' } },
    { userDetails: { firstName: 'Tomas', userId: 'tomas' } },
    { userDetails: {} },
    { userDetails: { firstName: 'Wren', userId: 'wren' } },
    undefined,
  ];
  const opened = vi.fn<RepDetails['open']>();
  const showAlert = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: HttpService, useValue: { answerTo: () => Promise.resolve(replies.shift()) } },
      { provide: Arrivals, useValue: { url: signal('/appointments') } },
      { provide: Modals, useValue: { closeTop: () => Promise.resolve() } },
      { provide: RepDetails, useValue: { open: opened } },
      { provide: UiHelperService, useValue: { showAlert, whileLoading: (_: string, work: () => unknown) => work() } },
    ],
  });
  TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'sam', customerOid: 'CUS1' });
  for (const oid of ['VR1', 'VR2', 'VR3', 'VR4']) await TestBed.inject(RepLookup).open(oid);

  const none = { vendorOid: '', lastName: '', workPhone: '', legalName: '' };
  expect(opened.mock.calls.map(([rep]) => rep)).toEqual([
    {
      ...{ customerOid: 'CUS1', repOid: 'VR1', vendorOid: 'VEN1', userOid: 'REP1', userId: 'priya' },
      ...{ firstName: 'Priya', lastName: 'Nair', workPhone: '1', legalName: 'Cobalt' },
    },
    { ...none, customerOid: 'CUS1', repOid: 'VR2', userOid: 'REP2', userId: 'tomas', firstName: 'Tomas' },
  ]);
  // The transport has spoken for the last one.
  expect(showAlert.mock.calls).toEqual([['']]);
});
