import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { SPOT_MIN_QUOTE_NOTIONAL } from '@/execution/spot/spotTerms';
import { UserError } from '@/i18n/userError';
import { decToString, parseDec, rescale } from '@/lib/exactDecimal';
import { fmtEstFee, spotEstFee } from '@/spot/fees/spotEstFee';
import { AddButton } from '@/trade/ticket/boxes/AddButton';
import { OrderTypePicker } from '@/trade/ticket/boxes/OrderTypePicker';
import { SideCta } from '@/trade/ticket/boxes/SideCta';
import { SideSwitch } from '@/trade/ticket/boxes/SideSwitch';
import { SlippageOption } from '@/trade/ticket/boxes/SlippageOption';
import { LimitPriceRow } from '@/trade/ticket/price/LimitPriceRow';
import { ticketProblems } from '@/trade/ticket/ticketProblems';
import { Touchable } from '@/ui/controls/Touchable';
import { KV } from '@/ui/figures/KV';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import type { SpotFunds } from './spotFunds';
import { spotProblem } from './spotProblem';
import { SpotSizeBoxes } from './SpotSizeBoxes';
import type { SpotOrderType, SpotTicketBlock } from './spotTicket';
import { withSide, withSpotType } from './spotTicketState';
import { useSpotTicket, type SpotTicketProps } from './useSpotTicket';

const SPOT_ORDER_TYPES: readonly SpotOrderType[] = ['Limit', 'Market'];

/**
 * The ticket for coins. It places nothing itself. Every handler has to stay the same function, or
 * it is drawn with each change around it.
 */
export const SpotOrderForm = memo(function SpotOrderForm(props: SpotTicketProps) {
  const { t } = useTranslation('qel');
  const { ticket, reading, likelyPx, slippage, isRestricted, isTaker, change, submit } =
    useSpotTicket(props);
  const { market, funds, fees, builderTenthsBps, busy, onSliderDragging, onTransfer } = props;
  const { displayName: base, quoteSymbol: quote, szDecimals } = market;
  const { side, type } = ticket;
  const isBuy = side === 'buy';
  const { block } = reading;
  const at = block && placeOf(block);
  const problem = block && at !== 'none' ? spotProblem(block, market) : undefined;

  const fee = spotEstFee({
    side,
    isTaker,
    size: Number(reading.size ?? NaN),
    price: likelyPx,
    rates: fees,
    builderTenthsBps,
  });
  const most = isBuy ? reading.maxBuy : reading.maxSell;
  const isShort =
    (block?.reason === 'insufficient' && block.asset === 'quote') ||
    Number(funds.quoteAvailable ?? NaN) < SPOT_MIN_QUOTE_NOTIONAL;
  const inCoins = (amount: string | null) => `${amount ?? '—'} ${base}`;

  return (
    <View style={styles.ticket}>
      <SideSwitch
        sides={['buy', 'sell']}
        side={side}
        onChange={(next) => change((now) => withSide(now, next))}
      />
      <OrderTypePicker
        type={type}
        offered={SPOT_ORDER_TYPES}
        side={side}
        change={(next: (now: typeof ticket) => typeof ticket) =>
          change((now) => withSpotType(now, next(now).type))
        }
      />
      {type === 'Limit' && (
        <LimitPriceRow
          price={ticket.price}
          bboOn={ticket.bboOn}
          bboOption={ticket.bboOption}
          szDecimals={szDecimals}
          kind="spot"
          problem={at === 'price' ? problem : undefined}
          change={change}
        />
      )}
      <SpotSizeBoxes
        ticket={ticket}
        reading={reading}
        base={base}
        quote={quote}
        problem={at === 'size' ? problem : undefined}
        change={change}
        onSliderDragging={onSliderDragging}
      />
      {type === 'Market' && (
        <SlippageOption
          slippageOn={ticket.slippageOn}
          slipPct={ticket.slipPct}
          slippage={slippage}
          problem={slippage.blocked ? ticketProblems.slippageInvalid() : undefined}
          change={change}
        />
      )}
      <TicketTrouble funds={funds} isRestricted={isRestricted} />
      {at === 'ticket' && <ProblemLine problem={problem} />}
      <View>
        <KV
          k={t('orderForm.avbl')}
          v={isBuy ? `${inCents(funds.quoteAvailable)} ${quote}` : inCoins(reading.maxSell)}
          muted={funds.isOld}
          right={onTransfer && <AddButton label={t('spotTrade.transfer')} onPress={onTransfer} />}
        />
        <KV
          k={t(isBuy ? 'spotTrade.maxBuy' : 'spotTrade.maxSell')}
          v={inCoins(most)}
          muted={funds.isOld}
        />
        <KV
          k={t('spotTrade.estFee')}
          v={`${fmtEstFee(fee, isBuy ? szDecimals + 4 : 6)} ${isBuy ? base : quote}`}
        />
      </View>
      <SideCta
        title={t(isBuy ? 'spotTrade.buyBase' : 'spotTrade.sellBase', { base })}
        color={isBuy ? qel.up : qel.down}
        held={busy}
        blocked={isRestricted || slippage.blocked || block !== null}
        tapped={busy}
        onTap={submit}
      />
      <View style={styles.lastLine}>
        {busy ? (
          <QText size={11} color={qel.sub} numberOfLines={1}>
            {props.busyReason}
          </QText>
        ) : (
          isBuy && isShort && funds.hasMoreInPerps && <TransferLink onPress={onTransfer} />
        )}
      </View>
    </View>
  );
});

function TransferLink({ onPress }: { onPress?: () => void }) {
  const { t } = useTranslation('qel');
  const text = t('spotTrade.transferFromPerps');
  return (
    <Touchable role="button" aria-label={text} onPress={onPress} hitSlop={8}>
      <QText size={11} color={qel.accent} numberOfLines={1}>
        {text}
      </QText>
    </Touchable>
  );
}

/** Under which box it is told what is wrong. An empty price box needs no words. */
function placeOf({ reason }: SpotTicketBlock): 'price' | 'size' | 'ticket' | 'none' {
  switch (reason) {
    case 'priceInvalid':
    case 'priceOffTick':
    case 'bboUnavailable':
      return 'price';
    case 'noReference':
      return 'ticket';
    case 'priceEmpty':
    case 'balanceUnread': // told by the state of the funds
      return 'none';
    default:
      return 'size';
  }
}

interface TicketTroubleProps {
  funds: SpotFunds;
  isRestricted: boolean;
}

/** Why nothing can be placed now, whatever is entered. */
function TicketTrouble({ funds: { trouble, isProvisional }, isRestricted }: TicketTroubleProps) {
  const { t } = useTranslation('qel');
  if (isRestricted) {
    return <ProblemLine problem={new UserError('region.notAvailable', 'region')} />;
  }
  if (trouble === 'unread') {
    return <ProblemLine problem={new UserError('spotTrade.balanceUnread', 'balance unread')} />;
  }
  if (!trouble && !isProvisional) return null;
  return (
    <QText size={11} color={qel.sub}>
      {t(trouble ? 'orderForm.portfolioMarginUnsupported' : 'assets.figuresUnverified')}
    </QText>
  );
}

/** Cut, not rounded: whoever types what they read must not be refused. */
function inCents(amount: string | null): string {
  const exact = parseDec(amount ?? '');
  return exact ? Number(decToString(rescale(exact, 2, 'floor'), 2)).toFixed(2) : '—';
}

const styles = StyleSheet.create({
  ticket: { gap: 8 },
  // Its place is kept: nothing moves for it.
  lastLine: { minHeight: textLineHeight(11), marginTop: -4 },
});
