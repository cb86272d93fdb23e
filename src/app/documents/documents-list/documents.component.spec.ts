import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes } from '../../../testing/fakes';
import { render } from '../../../testing/render';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { DocumentsComponent } from './documents.component';

describe('the documents page', () => {
  it.each([
    ['keeps its rows', undefined, ['HIPAA']],
    ['drops the rows from before a change', { popFrom: 'Common' }, []],
  ])("%s if they can't be reloaded when the user comes back", async (_, handed, rows) => {
    const app = fakes('/supplier-menu/documents');
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), app.providers] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1' });
    app.answers = [answered({ requirements: [{ docWhat: 'HIPAA', docStatus: 'Missing' }], totalRecords: 1 })];
    const { texts, settled, page } = await render(DocumentsComponent);
    expect(texts('app-requirement-row h2')).toEqual(['HIPAA']);

    app.answers = [{ end: 'offline' }];
    app.enter(handed);
    await settled();
    expect(texts('app-requirement-row h2')).toEqual(rows);
    expect(page.textContent.includes('Reload')).toBe(!rows.length);
  });
});
