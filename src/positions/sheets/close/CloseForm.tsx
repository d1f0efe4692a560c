import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtNum, shownChange } from '@/lib/numberFormat';
import { clampPriceText, splitSymbol } from '@/lib/priceFormat';
import { formatHlPrice } from '@/signing/actions/venueNumber';
import { gainColor } from '@/ui/changeColor';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { InputBox } from '@/ui/controls/InputBox';
import { QelSlider } from '@/ui/controls/QelSlider';
import { RadioRow } from '@/ui/controls/RadioRow';
import { Divider } from '@/ui/Divider';
import { FieldRow } from '@/ui/figures/FieldRow';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { SheetForm } from '@/ui/frame/SheetForm';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { liveMarkOf } from '@/venue/market';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { useLiveMark, useLiveMarkSelect } from '@/venue/prices/useLiveMarks';
import type { CloseOrder } from '../../exits/closePosition';
import { PositionFacts } from '../PositionFacts';
import type { SheetPosition } from '../PositionSheetFrame';
import { trimNum, trimPrice } from '../sheetNumber';
import {
  closePlan,
  closingPnl,
  isTooSmall,
  NEW_CLOSE,
  withAmount,
  type CloseEntries,
  type ClosePlan,
} from './closeEntries';

interface CloseFormProps {
  position: SheetPosition;
  /** False on paper, which knows market orders alone. */
  isLive: boolean;
  onConfirm: (order: CloseOrder) => void;
}

/** How much of a position is closed, and at which price. */
export function CloseForm({ position, isLive, onConfirm }: CloseFormProps) {
  const { t } = useTranslation('qel');
  const { figures, row, szDecimals } = position;
  const { coin, size: open } = figures;
  const { base } = splitSymbol(row.symbol);
  const [entries, setEntries] = useState<CloseEntries>(NEW_CLOSE);
  const [typedPrice, setTypedPrice] = useState<string>();
  const [isSliding, setIsSliding] = useState(false);
  const plan = closePlan(entries, open);
  const isBelowMin = useLiveMarkSelect(coin, (mark) =>
    isTooSmall(plan, mark ?? figures.mark, szDecimals),
  );
  const { type, price, percent, amount } = entries;
  const change = (part: Partial<CloseEntries>) => setEntries({ ...entries, ...part });
  const written = (px: number) =>
    szDecimals === undefined ? trimPrice(px) : formatHlPrice(px, szDecimals);

  function typePrice(text: string) {
    const typed = clampPriceText(text, szDecimals);
    setTypedPrice(typed);
    change({ price: typed });
  }

  function chooseType(chosen: CloseEntries['type']) {
    if (chosen === type) return;
    const mark = liveMarkOf(coin) ?? figures.mark;
    change({ type: chosen, price: chosen === 'limit' && mark > 0 ? written(mark) : '' });
  }

  function confirm() {
    const { side, mark, entry, leverage } = figures;
    onConfirm({
      position: { id: row.id, symbol: row.symbol, side, size: open, mark, entry, leverage },
      part: plan.isWhole ? null : plan.size,
      atMost: plan.typed,
      limitPx: type === 'limit' ? plan.limitPx : null,
    });
  }

  return (
    <SheetForm
      title={t('close.title')}
      scrollEnabled={!isSliding}
      foot={
        <AccentButton
          title={t('sheets.confirm')}
          height={44}
          disabled={!plan.isComplete || isBelowMin}
          onPress={confirm}
        />
      }
    >
      <PositionFacts position={position} />
      <Divider />
      <RadioRow
        label={t('close.price')}
        options={[
          { id: 'market', label: t('terminal.market') },
          { id: 'limit', label: t('terminal.limit'), disabled: !isLive },
        ]}
        chosen={type}
        onChange={chooseType}
      />
      {type === 'market' ? (
        <InputBox value="" placeholder={t('close.marketPrice')} editable={false} unit="USDC" />
      ) : (
        <View style={styles.boxes}>
          <InputBox
            value={price}
            onChangeText={typePrice}
            placeholder={t('close.price')}
            unit="USDC"
            invalid={plan.isPriceUnreadable}
            selectsAllOnTap={price !== typedPrice}
            style={styles.box}
          />
          <MidButton coin={coin} onPress={(mid) => change({ price: written(mid) })} />
        </View>
      )}
      <ProblemLine problem={plan.isPriceUnreadable && t('close.invalidPrice')} />
      <InputBox
        value={amount}
        onChangeText={(text) => setEntries(withAmount(entries, text, open))}
        name={t('tpsl.amount')}
        placeholder={`${Math.round(percent)}% (≈${fmtNum((open * percent) / 100, 5)})`}
        unit={base}
        invalid={plan.isAmountUnreadable}
      />
      <ProblemLine problem={plan.isAmountUnreadable && t('close.invalidAmount')} />
      <QelSlider
        value={percent}
        onChange={(value) => change({ percent: Math.round(value), amount: '' })}
        onDragging={setIsSliding}
      />
      <FieldRow name={t('close.positionAmount')} value={`${fmtNum(open, 5)} ${base}`} />
      <EstimatedPnl position={position} plan={plan} entries={entries} />
      <ProblemLine problem={isBelowMin && t('close.minNotional')} />
    </SheetForm>
  );
}

function MidButton({ coin, onPress }: { coin: string; onPress: (mid: number) => void }) {
  const { t } = useTranslation('qel');
  const mid = useHlAssetCtx(coin)?.midPx ?? 0;
  return (
    <DarkButton
      title={t('orderForm.mid')}
      disabled={!(mid > 0)}
      onPress={() => onPress(mid)}
      style={styles.mid}
    />
  );
}

interface EstimatedPnlProps {
  position: SheetPosition;
  plan: ClosePlan;
  entries: CloseEntries;
}

/** Alone in being drawn again with every price. */
function EstimatedPnl({ position: { figures }, plan, entries }: EstimatedPnlProps) {
  const { t } = useTranslation('qel');
  const exact = closingPnl(plan, entries, figures, useLiveMark(figures.coin));
  const pnl = exact && shownChange(exact);
  return (
    <View style={styles.pnl}>
      <QText size={12} color={qel.sub}>
        {t('close.estimatedPnl')}
      </QText>
      <QText size={12} weight="med" color={pnl === null ? qel.text : gainColor(pnl)}>
        {pnl === null ? '--' : `${pnl > 0 ? '+' : ''}${trimNum(pnl, 2)} USDC`}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', gap: 8 },
  box: { flex: 1 },
  mid: { minWidth: 56 },
  pnl: { flexDirection: 'row', justifyContent: 'space-between' },
});
