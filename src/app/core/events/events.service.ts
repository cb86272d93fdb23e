import { Service } from '@angular/core';
import { Subject, Subscription } from 'rxjs';
import type { Topics } from './topics';

type Topic = keyof Topics;
type Payload<T extends Topic> = undefined extends Topics[T] ? [payload?: Topics[T]] : [payload: Topics[T]];
type Received<T extends Topic> = Exclude<Topics[T], false | 0 | null | undefined | void> | '';

/**
 * The app-wide event bus, for services and screens without a reference to each other.
 * A payload of false, 0, null or undefined arrives as an empty text, so handlers test whether a flag is truthy.
 */
@Service()
export class EventsService {
  private readonly channels = new Map<Topic, Subject<unknown>>();

  /** Events published before the first subscription are lost. */
  subscribe<T extends Topic>(topic: T, handler: (payload: Received<T>) => void): Subscription {
    let channel = this.channels.get(topic);
    if (!channel) this.channels.set(topic, (channel = new Subject()));
    return channel.subscribe((payload) => {
      try {
        handler(payload as Received<T>);
      } catch (error) {
        console.error(`A handler of "${topic}" failed`, error);
      }
    });
  }

  /** Calls the topic's handlers in the order they subscribed, before it returns. */
  publish<T extends Topic>(topic: T, ...[payload]: Payload<T>): void {
    this.channels.get(topic)?.next(payload || '');
  }

  destroy(topic: Topic): void {
    this.channels.get(topic)?.complete();
    this.channels.delete(topic);
  }
}
