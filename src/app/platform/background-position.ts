import { inject, Service } from '@angular/core';
import type { CallbackError, Location } from '@capgo/background-geolocation';
import { Observable, Subject } from 'rxjs';
import { Device } from './device';
import { onPhone } from './on-phone';

export interface Position {
  latitude: number;
  longitude: number;
  /** The possible error in metres. */
  accuracy?: number;
}

const settings = {
  distanceFilter: 10,
  // Android lets its satellite receiver rest only between positions that are more than ten seconds apart. Without an
  // interval, the receiver runs all the time, whatever the distance.
  minIntervalMs: 15_000,
  // Without a message, the phone reports no positions in the background. Android shows both texts all the time.
  backgroundTitle: 'Sign-in reminders are on',
  backgroundMessage: 'Your location shows when you arrive and leave.',
  // Android gets no satellite positions indoors; an iPhone switches to Wi-Fi by itself.
  networkFallback: true,
};

/** The error codes of a phone (also sent when location services are off altogether) and of a browser. */
const REFUSED = ['NOT_AUTHORIZED', '1'];
const SERVICES_OFF = 'OS-PLUG-GLOC-0007';
const REGIONS_OF_AN_APP = 20;

/** The phone's position, also while the app is in the background. In a browser, the developer tools can set it. */
@Service()
export class BackgroundPosition {
  private readonly device = inject(Device);

  private readonly found = new Subject<Position>();
  private readonly refused = new Subject<void>();
  private isRunning = false;
  /** Grows with every stop, so that what began before can tell that it is too late. */
  private stops = 0;

  /** The position after every 10 metres of movement. */
  readonly fixes: Observable<Position> = this.found;
  /** Emits when the user doesn't allow the app to use the location. */
  readonly refusals: Observable<void> = this.refused;

  /**
   * Starts watching the position, unless that runs already; can be called again after a refusal. Asks for missing
   * permissions unless `requestPermissions` is false. Never rejects.
   */
  async start(requestPermissions = true): Promise<void> {
    if (this.isRunning) return;
    this.isRunning = true;
    const { stops } = this;
    try {
      const { BackgroundGeolocation } = await import('@capgo/background-geolocation');
      // The plugin keeps a watch that was refused, and one from before the web view was reloaded.
      await BackgroundGeolocation.stop();
      if (stops !== this.stops) return;
      await BackgroundGeolocation.start({ ...settings, requestPermissions }, (location, error) => {
        if (stops === this.stops) this.tell(location, error);
        // A stop does not reach a watch that still waits for the user's permission.
        else if (!this.isRunning) void this.stop();
      });
    } catch (error) {
      if (stops === this.stops) this.isRunning = false;
      console.error('Could not watch the position', error);
    }
  }

  /** Ends the watch, even one from before the web view was reloaded. Never rejects. */
  async stop(): Promise<void> {
    this.stops++;
    this.isRunning = false;
    try {
      const { BackgroundGeolocation } = await import('@capgo/background-geolocation');
      // A new watch has ended the former one itself.
      if (!this.isRunning) await BackgroundGeolocation.stop();
    } catch (error) {
      console.error('The position is still being watched', error);
    }
  }

  /**
   * Looks up the position once (it may be a minute old), because the watch can take long to find its first one indoors.
   * Call it only while location is on: otherwise the phone asks questions of its own. Never rejects.
   */
  async find(): Promise<void> {
    const { stops } = this;
    try {
      const { Geolocation } = await import('@capacitor/geolocation');
      const { coords } = await Geolocation.getCurrentPosition({ maximumAge: 60_000, timeout: 10_000 });
      if (stops === this.stops) this.found.next(positionOf(coords));
    } catch (error) {
      console.warn('No position', error);
    }
  }

  /** Whether positions are being watched and location is permitted. Rejects if that can't be found out. */
  async status(): Promise<{ isRunning: boolean; locationServicesEnabled: boolean }> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const locationServicesEnabled = await Geolocation.checkPermissions().then(
      ({ location }) => location === 'granted',
      (error: { code?: string }) => {
        if (error.code !== SERVICES_OFF) throw error;
        return false;
      },
    );
    return { isRunning: this.isRunning, locationServicesEnabled };
  }

  /**
   * Lets an iPhone start the closed app in the background when the user enters or leaves one of these circles, which
   * replace the former ones. An iPhone takes only 20, and none unless the app may always use the location.
   */
  async wakeAt(circles: readonly (Position & { radius: number })[]): Promise<void> {
    if (!onPhone() || this.device.os !== 'ios') return;
    try {
      const { BackgroundGeolocation } = await import('@capgo/background-geolocation');
      await BackgroundGeolocation.removeAllGeofences();
      const regions = circles.filter(({ radius }) => radius > 0).slice(0, REGIONS_OF_AN_APP);
      await Promise.allSettled(
        regions.map((region, index) => BackgroundGeolocation.addGeofence({ ...region, identifier: `${index}` })),
      );
    } catch (error) {
      console.error('The phone will not start the app', error);
    }
  }

  private tell(location?: Location | null, error?: CallbackError): void {
    // After most errors the phone goes on by itself, and the next position sets this to true again.
    this.isRunning = !!location;
    if (location) this.found.next(positionOf(location));
    else if (error?.code && REFUSED.includes(error.code)) this.refused.next();
    else console.warn('No position', error);
  }
}

const positionOf = ({ latitude, longitude, accuracy }: Position): Position => ({ latitude, longitude, accuracy });
