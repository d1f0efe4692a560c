import { getAuthTokenBounded } from '@/core/backend/api';
import { orderRoad } from '@/execution/posting/orderRoad';
import { submitUserSignedToVenue } from '@/execution/posting/venueSubmits';
import { walkLedgerUpdates } from '@/venue/userAccount';
import { postRecord } from '../booking/postRecord';
import { createRecordQueue } from '../booking/recordQueue';
import { createWithdrawEngine } from './withdrawEngine';

const queue = createRecordQueue({
  store: orderRoad.store,
  now: orderRoad.now,
  token: getAuthTokenBounded,
  postRecord,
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
  walkLedger: walkLedgerUpdates,
  queue,
});
