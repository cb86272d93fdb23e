import { TestBed } from '@angular/core/testing';
import { HttpService } from '../../core/http/http.service';
import { Facilities } from './facilities';

describe('Facilities', () => {
  it('sorts the departments by name, even if some have none', async () => {
    const departments = [{ departmentId: 'Surgery' }, { departmentId: null }, { departmentId: 'Cardiology' }, {}];
    const call = () => Promise.resolve({ end: 'answered', value: { departments } });
    TestBed.configureTestingModule({ providers: [{ provide: HttpService, useValue: { call } }] });
    const sorted = await TestBed.inject(Facilities).getCustomerDepartmentsIds('CUS1');
    expect(sorted?.map(({ departmentId }) => departmentId || '')).toEqual(['', '', 'Cardiology', 'Surgery']);
  });
});
