import { useEffect } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { leaveSheets } from '@/ui/openSheets';
import { stage } from '@/ui/testStage';
import {
  useLeaderTrade,
  type LeaderEvent,
  type LeaderTradeActions,
} from '../opening/useLeaderTrade';
import { useTicket, type TicketActions } from '../opening/useTicket';
import { LeaderTradeProvider } from './LeaderTradeProvider';
import { TicketProvider } from './TicketProvider';

vi.mock('@/markets/useMarkets', () => ({ useMarkets: () => {} }));
vi.mock('./olderFamily', () => {
  /** Says its name and what it is about. */
  const sheet = (name: string) =>
    function Sheet({ open: isOpen, onClose, ...about }: { open: boolean; onClose: () => void }) {
      return isOpen ? (
        <p>{`${name} ${JSON.stringify(Object.values(about))}`}</p>
      ) : (
        <button onClick={onClose}>{`late word of the ${name}`}</button>
      );
    };
  return {
    TicketSheet: sheet('ticket'),
    ManageSheet: sheet('position'),
    TraderSheet: sheet('trader'),
    LeaderTradeSheet: sheet('trade'),
    CopySheet: sheet('copy'),
    CopySetupSheet: sheet('setup'),
    ReceiptsSheet: sheet('receipts'),
  };
});

type Opening = TicketActions & LeaderTradeActions;

const session = createStore<AuthContextValue>(() => signedInUser);
let opening: Opening;

function Page() {
  const all = { ...useTicket(), ...useLeaderTrade() };
  useEffect(() => {
    opening = all;
  });
  return null;
}

function App() {
  return (
    <AuthContext value={useStore(session)}>
      <TicketProvider>
        <LeaderTradeProvider>
          <Page />
        </LeaderTradeProvider>
      </TicketProvider>
    </AuthContext>
  );
}

beforeEach(async () => {
  session.setState(signedInUser, true);
  await stage(<App />);
});

/** From the lowest to the one that covers all others. */
const shown = () => Array.from(document.querySelectorAll('p'), ({ innerText }) => innerText);

const BTC = { symbol: 'BTC', side: 'long' } as const;
const MOVE = { id: 'move' } as LeaderEvent;

const CASES: [string, (open: Opening) => void, string[]][] = [
  [
    'a position shuts the ticket',
    ({ openTicket, openManage }) => (openTicket(BTC), openManage('7')),
    ['position ["7"]'],
  ],
  [
    'the ticket shuts the position',
    ({ openTicket, openManage }) => (openManage('7'), openTicket(BTC)),
    ['ticket [{"symbol":"BTC","side":"long"}]'],
  ],
  [
    'a trade is copied above the sheet about it',
    ({ openTrade, openCopy }) => (openCopy(MOVE), openTrade(MOVE)),
    ['trade [{"id":"move"}]', 'copy [{"id":"move"}]'],
  ],
  [
    'a trader shuts the trades, and their receipts of 30 days lie above',
    ({ openTrade, openCopy, openTrader, openReceipts }) => (
      openTrade(MOVE),
      openCopy(MOVE),
      openReceipts('0xa'),
      openTrader('0xa')
    ),
    ['trader ["0xa"]', 'receipts ["0xa",30]'],
  ],
  [
    'a copy is set up in place of the profile',
    ({ openTrader, openCopySetup }) => (openTrader('0xa'), openCopySetup('0xa')),
    ['setup ["0xa"]'],
  ],
];

test.each(CASES)('%s', async (_what, open, sheets) => {
  open(opening);
  await expect.poll(shown).toEqual(sheets);
});

test.each([
  ['a page that opens', leaveSheets],
  ['the end of the session', () => session.setState({ subject: undefined })],
])('%s leaves none of them', async (_what, happens) => {
  opening.openManage('7');
  opening.openTrader('0xa');
  await expect.poll(shown).toHaveLength(2);
  happens();
  await expect.poll(shown).toEqual([]);
});

test('a sheet that was replaced does not shut the one in its place', async () => {
  opening.openTicket(BTC);
  await expect.poll(shown).toHaveLength(1);
  opening.openManage('7');
  await page.getByText('late word of the ticket').click();
  await expect.poll(shown).toEqual(['position ["7"]']);
});
