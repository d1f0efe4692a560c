import { account } from './account';
import { common } from './common';
import { accountType } from './qel/accountType';
import { alerts } from './qel/alerts';
import { approval } from './qel/approval';
import { assets } from './qel/assets';
import { auth } from './qel/auth';
import { chart } from './qel/chart';
import { close } from './qel/close';
import { connect } from './qel/connect';
import { crash } from './qel/crash';
import { deposit } from './qel/deposit';
import { earn } from './qel/earn';
import { errors } from './qel/errors';
import { growth } from './qel/growth';
import { hero } from './qel/hero';
import { home } from './qel/home';
import { launcher } from './qel/launcher';
import { legal } from './qel/legal';
import { manage } from './qel/manage';
import { marketData } from './qel/marketData';
import { markets } from './qel/markets';
import { networks } from './qel/networks';
import { notif } from './qel/notif';
import { orderForm } from './qel/orderForm';
import { orderType } from './qel/orderType';
import { passkey } from './qel/passkey';
import { pnl } from './qel/pnl';
import { pnlDetail } from './qel/pnlDetail';
import { positionShare } from './qel/positionShare';
import { pushPrompt } from './qel/pushPrompt';
import { quickOrder } from './qel/quickOrder';
import { receipts } from './qel/receipts';
import { region } from './qel/region';
import { relTime } from './qel/relTime';
import { scaledSheet } from './qel/scaledSheet';
import { scaledTicket } from './qel/scaledTicket';
import { search } from './qel/search';
import { sheets } from './qel/sheets';
import { spotTrade } from './qel/spotTrade';
import { state } from './qel/state';
import { terminal } from './qel/terminal';
import { tpsl } from './qel/tpsl';
import { trades } from './qel/trades';
import { transfer } from './qel/transfer';
import { twap } from './qel/twap';
import { twapTicket } from './qel/twapTicket';
import { whatsNew } from './qel/whatsNew';
import { withdraw } from './qel/withdraw';

/** The reference: every other language has these keys, and its missing texts show these. */
export const en = {
  common,
  account,
  qel: {
    auth,
    passkey,
    connect,
    approval,
    hero,
    legal,
    region,
    crash,
    errors,
    state,
    relTime,
    launcher,
    orderForm,
    orderType,
    twapTicket,
    scaledSheet,
    scaledTicket,
    quickOrder,
    receipts,
    twap,
    terminal,
    tpsl,
    close,
    manage,
    sheets,
    markets,
    marketData,
    chart,
    search,
    home,
    assets,
    pnl,
    pnlDetail,
    positionShare,
    trades,
    spotTrade,
    accountType,
    deposit,
    withdraw,
    networks,
    transfer,
    earn,
    growth,
    notif,
    alerts,
    whatsNew,
    pushPrompt,
  },
} as const;
