import { inject, Service } from '@angular/core';
import type { CallbackError, Location } from '@capgo/background-geolocation';
import { Observable, Subject } from 'rxjs';
import { Device } from './device';
import { onPhone } from './on-phone';

export interface Position {
  latitude: number;
  longitude: number;
  /** How many metres it may be off. */
  accuracy?: number;
}

const settings = {
  distanceFilter: 10,
  // Without a message the phone stops telling once the app is in the background. Android shows both texts all the time.
  backgroundTitle: 'Sign-in reminders are on',
  backgroundMessage: 'Your location shows when you arrive and leave.',
  // Indoors Android's satellites fall silent; an iPhone turns to Wi-Fi by itself.
  networkFallback: true,
};

/** A phone's code, also when location services are off altogether, and a browser's. */
const REFUSED = ['NOT_AUTHORIZED', '1'];
const SERVICES_OFF = 'OS-PLUG-GLOC-0007';
const REGIONS_OF_AN_APP = 20;

/** Where the phone is, also while the app is in the background. In a browser the developer tools can set it. */
@Service()
export class BackgroundPosition {
  private readonly device = inject(Device);

  private readonly found = new Subject<Position>();
  private readonly refused = new Subject<void>();
  private isRunning = false;

  /** The position after every 10 metres of movement. */
  readonly fixes: Observable<Position> = this.found;
  /** The user does not let the app know where the phone is. */
  readonly refusals: Observable<void> = this.refused;

  /**
   * Asks for the permissions when they are missing, unless it is told not to. Does nothing while it runs; after a refusal
   * it tries again. Never rejects.
   */
  async start(requestPermissions = true): Promise<void> {
    if (this.isRunning) return;
    this.isRunning = true;
    try {
      const { BackgroundGeolocation } = await import('@capgo/background-geolocation');
      // The plugin holds on to a watch that was refused, and to that of a web view that was loaded anew.
      await BackgroundGeolocation.stop();
      await BackgroundGeolocation.start({ ...settings, requestPermissions }, (location, error) =>
        this.tell(location, error),
      );
    } catch (error) {
      this.isRunning = false;
      console.error('Could not watch the position', error);
    }
  }

  /**
   * Asks for a position up to a minute old. Inside a building the watch may have to wait long for its first one. Only
   * with location on, or the phone puts questions of its own. Never rejects.
   */
  async find(): Promise<void> {
    try {
      const { Geolocation } = await import('@capacitor/geolocation');
      const { coords } = await Geolocation.getCurrentPosition({ maximumAge: 60_000, timeout: 10_000 });
      this.found.next(positionOf(coords));
    } catch (error) {
      console.warn('No position', error);
    }
  }

  /** Whether the phone tells the app where it is. Rejects when that can't be found out. */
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
   * Lets an iPhone start the closed app unseen when the user enters or leaves one of these circles, which replace the
   * former ones. It takes the first 20, and none unless the app may always know the position.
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
    // After most errors the phone goes on by itself, and the next position shows it.
    this.isRunning = !!location;
    if (location) this.found.next(positionOf(location));
    else if (error?.code && REFUSED.includes(error.code)) this.refused.next();
    else console.warn('No position', error);
  }
}

const positionOf = ({ latitude, longitude, accuracy }: Position): Position => ({ latitude, longitude, accuracy });
