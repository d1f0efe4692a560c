import { getAuthTokenBounded } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { orderRoad } from '@/execution/posting/orderRoad';
import { submitUserSignedToVenue } from '@/execution/posting/venueSubmits';
import { readBalancesAgain } from '@/funds/transfers/relaySpotTransfer';
import { WITHDRAWALS_KEY } from '@/funds/withdraw/history/fetchWithdrawals';
import { walkLedgerUpdates } from '@/venue/userAccount';
import { postRecord, type PostRecord } from '../booking/postRecord';
import { createRecordQueue } from '../booking/recordQueue';
import { createWithdrawEngine } from './withdrawEngine';

/** Until the list holds the new withdrawal, its details may show an equal one from just before. */
const postAndList: PostRecord = async (record, token) => {
  const answer = await postRecord(record, token);
  invalidate(WITHDRAWALS_KEY);
  return answer;
};

const queue = createRecordQueue({
  store: orderRoad.store,
  now: orderRoad.now,
  token: getAuthTokenBounded,
  postRecord: postAndList,
});

export const { drainPendingWithdrawalRecords, setWithdrawRecordLiveSubject } = queue;

export const {
  bookPendingWithdrawal,
  checkWithdrawal,
  getPendingWithdrawal,
  hydratePendingWithdrawal,
  noteWithdrawalSeen,
  submitWithdrawal,
} = createWithdrawEngine({
  ...orderRoad,
  submit: submitUserSignedToVenue,
  readBalancesAgain,
  walkLedger: walkLedgerUpdates,
  queue,
});
