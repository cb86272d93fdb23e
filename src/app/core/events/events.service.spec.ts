/*
 * Tests the event bus: order of delivery, conversion of falsy payloads, lost events and failing
 * handlers. `note` makes handlers that add their name and payload to `heard`, which starts empty
 * for each test along with a new bus.
 */
import { EventsService } from './events.service';

describe('EventsService', () => {
  let events: EventsService;
  let heard: unknown[];
  const note = (name: string) => (payload: unknown) => heard.push([name, payload]);

  beforeEach(() => {
    events = new EventsService();
    heard = [];
  });

  it('calls the handlers in the order they subscribed, until they unsubscribe', () => {
    const first = events.subscribe('register:goToAccountSetup', note('first'));
    events.subscribe('register:goToAccountSetup', note('second'));
    events.publish('register:goToAccountSetup', 'a');
    first.unsubscribe();
    events.publish('register:goToAccountSetup', 'b');
    expect(heard).toEqual([
      ['first', 'a'],
      ['second', 'a'],
      ['second', 'b'],
    ]);
  });

  it.each([false, 0, null, undefined, ''])('delivers %s as an empty text', (payload) => {
    events.subscribe('buyer:scanQrCode', note('flag'));
    // The cast lets values through that the topic's type forbids, such as null or 0.
    events.publish('buyer:scanQrCode', payload as boolean);
    expect(heard).toEqual([['flag', '']]);
  });

  it('keeps no events for later subscribers or after a topic is destroyed', () => {
    // There is no channel before the first subscription, so this event is dropped. `destroy` then
    // ends the old handler, and the next `subscribe` creates a fresh channel that only the new
    // handler hears.
    events.publish('INAPP_OPEN');
    events.subscribe('INAPP_OPEN', note('old'));
    events.destroy('INAPP_OPEN');
    events.subscribe('INAPP_OPEN', note('new'));
    events.publish('INAPP_OPEN');
    expect(heard).toEqual([['new', '']]);
  });

  it('calls the other handlers if one fails', () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    events.subscribe('user:logout', () => {
      throw new Error('broken');
    });
    events.subscribe('user:logout', note('next'));
    events.publish('user:logout');
    // The second event shows that the failing handler stays subscribed: it is logged twice, and
    // the next handler hears both events.
    events.publish('user:logout');
    expect(heard).toHaveLength(2);
    expect(log).toHaveBeenCalledTimes(2);
    log.mockRestore();
  });
});
