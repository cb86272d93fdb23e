/*
 * Holds the fixed texts and icons of the intro and picks one of two sets by the user's actor type.
 * The sets are shared, read-only arrays, and their order is the order of the carousel.
 */
import type { UserProfile } from '../../core/profile/user-profile';

export interface Slide {
  id: number;
  title: string;
  description: string;
  /**
   * The name of an Ionicon in kebab case. The intro page must register it with addIcons under its
   * camel-case name, as informationCircleOutline for 'information-circle-outline'. A new icon here
   * needs an entry there too.
   */
  icon: string;
}

/**
 * The page takes its last index from the length, so a slide can be added or removed here without a
 * change there.
 */
const forRepresentatives: readonly Slide[] = [
  {
    id: 1,
    title: 'Sentrova Credentialing',
    description:
      'Connect with health systems, become compliant, and get to where you need to go with the convenience of the Sentrova Credentialing app.',
    icon: 'walk',
  },
  {
    id: 2,
    title: 'PINs, QR Codes, and Digital Badges',
    description:
      'Planned visits allow a unique PIN, QR code, or digital badge with participating locations, to be generated upon arrival to the facility. Enter the PIN or scan the QR code at our new badging kiosks for immediate badge print.',
    icon: 'person',
  },
  {
    id: 3,
    title: 'Location Services',
    description:
      'Enabling location services is required to generate a digital badge or be guided through your journey to print a badge at our kiosk.',
    icon: 'locate',
  },
  {
    id: 4,
    title: 'Notifications',
    description:
      "Stay informed with the latest updates from Sentrova. We'll notify when you are near a facility to help start your visit, or leaving a facility and need to sign out.",
    icon: 'information-circle-outline',
  },
];

const forStaff: readonly Slide[] = [
  {
    id: 1,
    title: 'Rep Search',
    description: "View your visiting rep's documents, policies-list, and badging history.",
    icon: 'search',
  },
  {
    id: 2,
    title: 'Rep Planned Visits',
    description:
      'Reps may now plan upcoming visits from their mobile device and receive notifications about the visit to help prepare them for a compliant visit to your facility.',
    icon: 'walk',
  },
];

/** Returns the slides for this kind of user. */
export function getIntroDetails({ actorType }: Partial<UserProfile>): readonly Slide[] {
  // Any type other than VREP, including a missing one, gets the staff slides.
  return actorType === 'VREP' ? forRepresentatives : forStaff;
}
