import { common } from './en-us/common';
import { signIn } from './en-us/sign-in';

/** The English texts of the first screens, as pairs of key and text. The others follow once those are in view. */
export const enUS = [common, signIn].flatMap((area) => Object.entries<string>(area));
