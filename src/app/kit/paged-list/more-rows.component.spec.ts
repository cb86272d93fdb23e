/*
 * Puts the foot of a paged list into a simulated layout and expects the row count to settle at
 * six.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { MoreRowsComponent } from './more-rows.component';
import { PagedList } from './paged-list';

it('brings pages until the screen is full, as nothing scrolls before', async () => {
  const list = new PagedList(() => Promise.resolve({ rows: [1, 2], total: 8 }));
  TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false })] });
  const fixture = TestBed.createComponent(MoreRowsComponent);
  const foot = fixture.nativeElement as HTMLElement;
  // Each row moves the foot down by a fifth of the window: four rows put it at 0.8 of the height,
  // six at 1.2, which is beyond the 15% margin.
  foot.getBoundingClientRect = () => new DOMRect(0, list.rows().length * (innerHeight / 5));
  fixture.componentRef.setInput('list', list);
  fixture.autoDetectChanges();
  await list.reload();
  await vi.waitFor(() => expect(list.rows()).toHaveLength(6), 4000);
  // Leaves time for a surplus page to arrive, which the second check would notice.
  await new Promise((resolve) => setTimeout(resolve, 400));
  expect(list.rows()).toHaveLength(6);
});
