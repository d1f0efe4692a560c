import Ionicons from '@expo/vector-icons/Ionicons';
import { useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { BracketKind } from '@/execution/stops/bracketTriggers';
import { fmtNum } from '@/lib/numberFormat';
import { fmtPriceFor, splitSymbol } from '@/lib/priceFormat';
import { formatHlPrice } from '@/signing/actions/venueNumber';
import { AccentButton } from '@/ui/controls/AccentButton';
import { QelSlider } from '@/ui/controls/QelSlider';
import { useAction } from '@/ui/controls/useAction';
import { Divider } from '@/ui/Divider';
import { FieldRow } from '@/ui/figures/FieldRow';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { SheetForm } from '@/ui/frame/SheetForm';
import { QText } from '@/ui/QText';
import { SheetStatusLine } from '@/ui/sheets/SheetStatusLine';
import { colors } from '@/ui/tokens';
import { useLiveMarkSelect } from '@/venue/prices/useLiveMarks';
import { PositionFacts } from '../PositionFacts';
import type { SheetPosition } from '../PositionSheetFrame';
import { trimPrice } from '../sheetNumber';
import type { StopsChange } from './changeStops';
import {
  isLegEmpty,
  legOfTrigger,
  legPrice,
  legProblem,
  legTerms,
  withTerms,
  type TpslLegInput,
} from './stopLeg';
import { StopLegBoxes } from './StopLegBoxes';
import {
  BRACKET_KINDS,
  coveredSize,
  isWorthTooLittle,
  planStops,
  stopNearLiquidation,
  tpslAmountPct,
  tpslCloseSize,
  type TpslBracket,
} from './stopPlan';
import { stopsWish } from './stopsChange';
import { useArmedStops } from './useArmedStops';

interface StopsFormProps {
  position: SheetPosition;
  opening: number;
  /** Null on paper. */
  wallet: string | null;
  /** Answers what kept it from starting. */
  onConfirm: (change: StopsChange) => Promise<string | null>;
}

/** Take profit and stop loss of a position. The boxes begin with what is armed. */
export function StopsForm({ opening, wallet, ...form }: StopsFormProps) {
  const { bracket, isFailed, retry } = useArmedStops(wallet, form.position, opening);
  return (
    <StopEntries
      key={String(bracket !== null)}
      {...form}
      bracket={bracket}
      isPaper={wallet === null}
    >
      {bracket === null && (
        <SheetStatusLine kind={isFailed ? 'reload' : 'checking'} onReload={retry} />
      )}
    </StopEntries>
  );
}

interface StopEntriesProps extends Omit<StopsFormProps, 'opening' | 'wallet'> {
  /** Null until it is read: nothing can be changed before. */
  bracket: TpslBracket | null;
  isPaper: boolean;
  children: ReactNode;
}

function StopEntries({ position, bracket, isPaper, onConfirm, children }: StopEntriesProps) {
  const { t } = useTranslation('qel');
  const { row, figures, szDecimals } = position;
  const { coin, side, size, liquidation } = figures;
  const { base } = splitSymbol(row.symbol);
  const termsAt = (covered: number) =>
    legTerms(figures, covered, (price) =>
      szDecimals === undefined ? trimPrice(price) : formatHlPrice(price, szDecimals),
    );

  /** Null: each stop goes on covering what it did. */
  const [chosenPct, setChosenPct] = useState<number | null>(null);
  const sizeOf = (kind: BracketKind) =>
    chosenPct === null ? coveredSize(bracket?.[kind], size) : tpslCloseSize(size, chosenPct);
  const pctOf = (covered: number) => tpslAmountPct((covered / size) * 100);
  const [isSliding, setIsSliding] = useState(false);
  const [legs, setLegs] = useState<Record<BracketKind, TpslLegInput>>(() => ({
    tp: legOfTrigger(isPaper ? storedStop(row.takeProfit) : bracket?.tp, termsAt(sizeOf('tp'))),
    sl: legOfTrigger(isPaper ? storedStop(row.stopLoss) : bracket?.sl, termsAt(sizeOf('sl'))),
  }));

  const problemOf = (kind: BracketKind) => (mark: number | undefined) =>
    legProblem(kind, legs[kind], side, mark ?? figures.mark);
  const problems = {
    tp: useLiveMarkSelect(coin, problemOf('tp')),
    sl: useLiveMarkSelect(coin, problemOf('sl')),
  };
  const wish = stopsWish({
    bracket: bracket ?? { blocked: false },
    legs,
    problems,
    isAmountChanged: chosenPct !== null,
  });
  const plans = planStops(
    size,
    wish.legs.map((leg) => ({ ...leg, size: sizeOf(leg.tpsl) })),
  );
  const isTooSmall = plans.some((plan) =>
    isWorthTooLittle(plan, { size, mark: figures.mark, szDecimals }),
  );
  const isRemoval =
    wish.removed.length > 0 && BRACKET_KINDS.every((kind) => isLegEmpty(legs[kind]));
  const canConfirm =
    bracket !== null &&
    !bracket.blocked &&
    !wish.isBlocked &&
    !isTooSmall &&
    (plans.length > 0 || wish.removed.length > 0);

  const { busy, run } = useAction(onConfirm);
  const [refusal, setRefusal] = useState<string | null>(null);
  async function confirm() {
    setRefusal(null);
    const { removed, replaced } = wish;
    const { id, symbol } = row;
    const change = {
      position: { id, symbol, side },
      removed,
      replaced,
      plans,
      liquidationPx: liquidation,
      mark: figures.mark,
    };
    setRefusal((await run(change)) ?? null);
  }

  function changeLegs(next: typeof legs) {
    setRefusal(null); // it was about other ones
    setLegs(next);
  }

  function changeAmount(value: number) {
    const share = tpslAmountPct(value);
    const terms = termsAt(tpslCloseSize(size, share));
    setChosenPct(share);
    changeLegs({ tp: withTerms(legs.tp, terms), sl: withTerms(legs.sl, terms) });
  }

  const filled = BRACKET_KINDS.filter((kind) => !isLegEmpty(legs[kind]));
  // Two where take profit and stop loss cover different parts.
  const sizes = [...new Set(filled.length > 0 ? filled.map(sizeOf) : [sizeOf('tp')])];
  const amounts = sizes.map(pctOf);
  const amountText =
    amounts.length > 1
      ? amounts.map((pct) => `${pct}%`).join(' / ')
      : `${amounts[0]}% (≈${fmtNum(sizes[0]!, 5)}) ${base}`;
  const trouble =
    (bracket?.blocked && t('tpsl.unmanagedTriggers')) ||
    (isTooSmall && t('close.minNotional')) ||
    refusal;
  return (
    <SheetForm
      title={t('tpsl.title')}
      scrollEnabled={!isSliding}
      foot={
        <>
          {children}
          <ProblemLine problem={trouble} />
          <AccentButton
            title={t(isRemoval ? 'tpsl.removeTpsl' : 'sheets.confirm')}
            height={44}
            busy={busy}
            busyTitle={t(isRemoval ? 'tpsl.removing' : 'tpsl.arming')}
            disabled={!canConfirm}
            onPress={() => void confirm()}
          />
        </>
      }
    >
      <PositionFacts position={position} />
      <FieldRow
        name={t('tpsl.estLiqPriceUsdc')}
        value={liquidation > 0 ? fmtPriceFor(liquidation, szDecimals) : '--'}
      />
      <Divider />
      {BRACKET_KINDS.map((kind) => (
        <StopLegBoxes
          key={kind}
          kind={kind}
          leg={legs[kind]}
          terms={termsAt(sizeOf(kind))}
          pct={pctOf(sizeOf(kind))}
          szDecimals={szDecimals}
          problem={problems[kind]}
          isRemoved={!isRemoval && wish.removed.some((stop) => stop.kind === kind)}
          editable={bracket !== null}
          onChange={(leg) => changeLegs({ ...legs, [kind]: leg })}
        />
      ))}
      {stopNearLiquidation({
        side,
        stopPx: Number(legPrice(legs.sl)),
        liquidationPx: liquidation,
      }) && (
        <View style={styles.warning}>
          <Ionicons name="alert-circle" size={14} color={colors.margin.caution} />
          <QText size={12} color={colors.margin.caution} style={styles.warningText}>
            {t('tpsl.slNearLiqWarning')}
          </QText>
        </View>
      )}
      <FieldRow name={t('tpsl.amount')} value={amountText} />
      <QelSlider value={Math.max(...amounts)} onChange={changeAmount} onDragging={setIsSliding} />
      <FieldRow name={t('tpsl.positionAmount')} value={`${fmtNum(size, 5)} ${base}`} />
    </SheetForm>
  );
}

/** On paper the backend alone holds them, as market orders. */
const storedStop = (triggerPx: string | null | undefined) =>
  triggerPx ? { triggerPx, orderType: '' } : undefined;

const styles = StyleSheet.create({
  warning: { flexDirection: 'row', gap: 6 },
  warningText: { flex: 1 },
});
