/// <reference types="vite/client" />
import { ExpoRoot, router, Slot } from 'expo-router';
import type { ComponentType } from 'react';
import { Text } from 'react-native';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-react';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { TabsGate } from './TabsGate';

/** The app's real files, each drawn as its own name: what they show is tested where it is made. */
const files = import.meta.glob<{ default: ComponentType }>('../app/**/*.tsx');

const REDIRECTS = [
  'copies',
  'earnings',
  'points',
  'market/[symbol]',
  'dev/fixtures',
  'dev/onramp-probe',
  'dev/states',
  '+not-found',
];

async function routes() {
  const screens: Record<string, ComponentType> = {};
  for (const path of Object.keys(files)) {
    const name = path.replace('../app/', '').replace('.tsx', '');
    screens[`./${name}.tsx`] = REDIRECTS.includes(name)
      ? (await files[path]!()).default
      : named(name);
  }
  screens['./_layout.tsx'] = Root;
  screens['./(qel)/_layout.tsx'] = Slot;
  screens['./(tabs)/_layout.tsx'] = TabsGate;
  return Object.assign((file: string) => ({ default: screens[file] }), {
    keys: () => Object.keys(screens),
    resolve: (file: string) => file,
    id: 'app',
  });
}

function Root() {
  return (
    <AuthContext value={{ status: 'authenticated', email: 'a@b.c' } as AuthContextValue}>
      <Slot />
    </AuthContext>
  );
}

function named(name: string): ComponentType {
  return function Page() {
    return <Text>{`file ${name}`}</Text>;
  };
}

const HOME = '(qel)/qhome';

test('every address leads to its file', async () => {
  await render(<ExpoRoot context={(await routes()) as never} location="/qsearch" />);
  for (const [address, file] of [
    ['/', HOME],
    ['/portfolio', HOME],
    ['/positions', HOME],
    ['/trade', HOME],
    ['/traders', HOME],
    ['/qmarkets?tab=spot', '(qel)/qmarkets'],
    ['/qfutures', '(qel)/qfutures'],
    ['/qassets', '(qel)/qassets'],
    ['/copies', HOME],
    ['/earnings', HOME],
    ['/points', 'qelpoints'],
    ['/market/SOL', 'qelmarket/[symbol]'],
    ['/dev/fixtures', HOME],
    ['/dev/onramp-probe', HOME],
    ['/dev/states', HOME],
    ['/no/such/page', HOME],
    ['/qelspot/107', 'qelspot/[index]'],
    ['/qtwap/1', 'qtwap/[twapId]'],
    ...PLAIN_PAGES.map((name) => [`/${name}`, name] as const),
  ] as const) {
    router.replace(address);
    await expect
      .poll(() => page.getByText(/^file /).query()?.textContent, { message: address })
      .toBe(`file ${file}`);
  }
});

const PLAIN_PAGES = [
  'welcome',
  'account',
  'qalerts',
  'qalerts-create',
  'qasset-detail',
  'qcexguide',
  'qdeposit',
  'qdeposit-history',
  'qdeposit-network',
  'qexport-wallet',
  'qfee-rate',
  'qelearn',
  'qelearn-history',
  'qelpoints',
  'qelreferral',
  'qpasskey',
  'qpasskey-offer',
  'qpnl',
  'qsearch',
  'qtrade-detail',
  'qtrades',
  'qwithdraw',
  'qwithdraw-confirm',
  'qwithdraw-detail',
  'qwithdraw-history',
  'qwithdraw-network',
  'qwithdraw-recent',
  'notifications',
  'notification-detail',
] as const;
