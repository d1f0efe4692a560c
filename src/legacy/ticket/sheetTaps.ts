import { createTapToast } from '@/trade/toast/tapToast';

/** For what comes of a tap in one of these sheets once that has gone. */
export const sheetTaps = createTapToast();
