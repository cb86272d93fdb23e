import type { ResponseErrorItem } from '../http/failures';

/** What services and screens tell each other by `EventsService`: the payload of each topic, `void` for one without. */
export interface Topics {
  /** The user is signing out: whoever keeps something of their session forgets it. */
  'user:logout': void;
  /** What the sign-in page does with its option for face or finger when it comes back. */
  'user:touchid': 'hideToggle' | 'disableToggle' | '';
  /** Whether the app is starting, signing in, or down. */
  'user:isFetchingUserProfileData': boolean;
  'userProfile:ErrorCb': ResponseErrorItem;
  /** Planned visits, or the fences around their places, have changed. */
  'user:geoLocationUpdate': void;
  'user:selectbadgingPage': void;
  /** The app's start is over: a notification that was tapped meanwhile gets its answer. */
  CHECK_PENDING_NOTIFICATION: void;
  INAPP_OPEN: void;
  INAPP_CLOSE: void;
  /** The address at which a new user goes on with the sign-up. */
  'register:goToAccountSetup': string;

  // Whoever comes back from one of these is in the middle of something: nothing starts anew.
  'buyer:scanQrCode': boolean;
  'rtc:progressbarPopupPresent': boolean;
  'supplier:openedCardProfileIAB': boolean;
  /** A page in the system's browser. Over with the first return. */
  'supplier:openHyperlink': boolean;
  /** Another app of the phone, such as its dialer. Over with the first return. */
  'user:dependantAppOpened': boolean;
  'supplier:isPricingModelFlow': boolean;
  ON_PAUSE_EVENT_TRIGGER: boolean;

  /** Whether the hospital's staff check representatives at the door. */
  'buyer:checkpointMenuEnable': boolean;
  'buyer:verifyRepPage': boolean;
}
