import { Service } from '@angular/core';
import { onPhone } from './on-phone';

type Operation = 'startTrackerWithId' | 'trackView' | 'addCustomDimension' | 'trackMetric' | 'trackEvent';

/**
 * The phone's tracker for web-analytics properties. Calls reject if something can't be sent or the plugin is missing.
 * In a browser the console's "verbose" messages show what a phone would send.
 */
@Service()
export class WebTracker {
  /** Sends everything that follows to this property. */
  start(propertyId: string): Promise<void> {
    return this.call('startTrackerWithId', propertyId, 1);
  }

  trackView(path: string): Promise<void> {
    return this.call('trackView', path, '', false);
  }

  setDimension(index: number, value: string): Promise<void> {
    return this.call('addCustomDimension', index, value);
  }

  /** Clears the metric if there is no value. */
  setMetric(index: number, value?: number): Promise<void> {
    return this.call('trackMetric', index, value);
  }

  trackEvent(category: string, action: string, label: string, value: number): Promise<void> {
    return this.call('trackEvent', category, action, label, value, false);
  }

  private call(operation: Operation, ...values: unknown[]): Promise<void> {
    return new Promise((resolve, reject) => {
      if (onPhone()) {
        const { ga } = window as unknown as { ga: Record<Operation, (...values: unknown[]) => void> };
        ga[operation](...values, resolve, (reason: unknown) => reject(new Error(String(reason))));
      } else {
        console.debug('web analytics:', operation, ...values);
        resolve();
      }
    });
  }
}
