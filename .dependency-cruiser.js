// Rooms from the ground up: each imports only from those before it. Only import() may go the other way.
const rooms = [
  ...['platform', 'core', 'kit', 'session'],
  ...['documents', 'badging', 'accounts', 'visits', 'provider', 'appointments'],
  ...['pricing', 'registration', 'billing', 'addons', 'support'],
  'shell',
];
/**
 * Joins room names into one pattern, so that ['core', 'kit'] gives ^src/app/(core|kit)/. The
 * closing slash keeps a longer folder name with the same beginning from matching.
 */
const under = (names) => `^src/app/(${names.join('|')})/`;
/**
 * Leaves import() out of a rule. As viaOnly it limits the circle rule to loops made wholly of
 * static imports.
 */
const fixed = { dependencyTypesNot: ['dynamic-import'] };

/**
 * The top room gets no rule, as nothing lies above it. For support, the rooms above come down to
 * shell.
 */
export default {
  forbidden: [
    ...rooms.slice(0, -1).map((room, floor) => ({
      name: `${room} looks up`,
      severity: 'error',
      from: { path: under([room]) },
      to: { path: `^src/app/(app\\.|(${rooms.slice(floor + 1).join('|')})/)`, ...fixed },
    })),
    { name: 'circle', severity: 'error', from: {}, to: { circular: true, viaOnly: fixed } },
    {
      name: 'fake in the app',
      severity: 'error',
      from: { pathNot: '^src/testing/|\\.spec\\.ts$' },
      to: { path: '^src/testing/' },
    },
    {
      name: 'plugin outside platform',
      severity: 'error',
      from: { path: '^src/app/', pathNot: under(['platform']) },
      to: { path: 'node_modules/(@capacitor|@capacitor-firebase|@capacitor-community|@aparajita|@capgo|cordova-)' },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsConfig: { fileName: 'tsconfig.app.json' },
    tsPreCompilationDeps: true,
  },
};
