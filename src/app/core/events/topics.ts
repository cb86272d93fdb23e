import type { ResponseErrorItem } from '../http/failures';

/** The topics of `EventsService` with their payloads; `void` means that there is none. */
export interface Topics {
  /** The user is signing out: services that keep something of the session forget it. */
  'user:logout': void;
  /** What the sign-in page does with its option for face or finger when it opens again. */
  'user:touchid': 'hideToggle' | 'disableToggle' | '';
  /** Whether the app is starting, signing in, or down. */
  'user:isFetchingUserProfileData': boolean;
  'userProfile:ErrorCb': ResponseErrorItem;
  /** Planned visits, or the fences around their places, have changed. */
  'user:geoLocationUpdate': void;
  'user:selectbadgingPage': void;
  /** The app has started, and can handle a notification that was tapped meanwhile. */
  CHECK_PENDING_NOTIFICATION: void;
  INAPP_OPEN: void;
  INAPP_CLOSE: void;
  /** The user has tapped a push message. The message with this id is now read in the message center. */
  'user:readPushMessage': string;
  /** The address where a new user continues the sign-up. */
  'register:goToAccountSetup': string;

  // A user who returns from one of these is in the middle of something, so nothing is restarted.
  'buyer:scanQrCode': boolean;
  'rtc:progressbarPopupPresent': boolean;
  'supplier:openedCardProfileIAB': boolean;
  /** A page is open in the system's browser. The first return to the app resets this. */
  'supplier:openHyperlink': boolean;
  /** Another app is open, such as the dialer. The first return to the app resets this. */
  'user:dependantAppOpened': boolean;
  'supplier:isPricingModelFlow': boolean;
  ON_PAUSE_EVENT_TRIGGER: boolean;

  /** Whether the hospital's staff check representatives at the door. */
  'buyer:checkpointMenuEnable': boolean;
  'buyer:verifyRepPage': boolean;
}
