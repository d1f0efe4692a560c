/** What routes open. */
const PAGES = 'home|terminal|marketPage|search|assets|history|account|legacy|dev';

/** What several pages show. */
const SUBJECTS = 'markets|spot|portfolio|chart|trade|positions|funds|notifications';

/** From the top of the house to its foundation: a folder imports only from those below it. */
const STOREYS = [
  'app',
  'shell',
  PAGES,
  SUBJECTS,
  'execution',
  'auth',
  'venue',
  'signing',
  'ui',
  'i18n',
  'core',
  'platform',
  'settings',
  'lib',
];

const folders = (...names) => `^src/(${names.join('|')})/`;

module.exports = {
  forbidden: [
    ...STOREYS.slice(1).map((storey, above) => ({
      name: `storey-${above + 2}-imports-only-from-below`,
      severity: 'error',
      from: { path: folders(storey) },
      to: { path: folders(...STOREYS.slice(0, above + 1)) },
    })),
    {
      name: 'pages-meet-through-routes',
      severity: 'error',
      from: { path: folders(PAGES) },
      to: { path: folders(PAGES), pathNot: '^src/$1/' },
    },
    {
      name: 'settings-import-nothing-of-the-app',
      severity: 'error',
      from: { path: '^src/settings/' },
      to: { path: '^src/', pathNot: '^src/settings/' },
    },
    {
      name: 'private-keys-stay-with-their-store',
      comment: 'Who imports this file can read or make a private key.',
      severity: 'error',
      from: {
        path: '^src/',
        pathNot: [
          '^src/signing/keys/(agentWalletStore|prepareSigning|.+\\.test)\\.ts$',
          '^src/auth/mock/',
        ],
      },
      to: { path: '^src/signing/keys/privateKey\\.ts$' },
    },
    {
      name: 'no-cycles',
      severity: 'error',
      from: {},
      to: { circular: true },
    },
    {
      name: 'app-and-sandbox-share-only-the-contract',
      severity: 'error',
      from: { path: '^src/' },
      to: { path: '^sandbox/' },
    },
    {
      name: 'sandbox-is-written-from-the-contract',
      severity: 'error',
      from: { path: '^sandbox/' },
      to: { path: '^src/' },
    },
    {
      name: 'contract-stands-alone',
      severity: 'error',
      from: { path: '^contract/' },
      to: { path: '^(src|sandbox)/' },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: {
      extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.mts', '.js', '.json'],
      conditionNames: ['import', 'require', 'node', 'default', 'types'],
    },
  },
};
