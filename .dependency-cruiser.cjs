/** From the top of the house to its foundation: a folder imports only from those below it. */
const STOREYS = [
  ['app'],
  ['shell'],
  [
    'home',
    'markets',
    'trade',
    'chart',
    'spot',
    'portfolio',
    'funds',
    'account',
    'notifications',
    'legacy',
    'dev',
  ],
  ['execution'],
  ['auth'],
  ['venue'],
  ['signing'],
  ['ui'],
  ['i18n'],
  ['core'],
  ['platform'],
  ['settings'],
  ['lib'],
];

const folders = (names) => `^src/(${names.join('|')})/`;

module.exports = {
  forbidden: [
    ...STOREYS.slice(1).map((storey, index) => ({
      name: `${storey.length > 1 ? 'features' : storey[0]}-import-only-from-below`,
      severity: 'error',
      from: { path: folders(storey) },
      to: { path: folders(STOREYS.slice(0, index + 1).flat()) },
    })),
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
          '^src/auth/login/[mM]ock',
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
