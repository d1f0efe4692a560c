import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { BracketKind } from '@/execution/stops/bracketTriggers';
import { clampPriceText } from '@/lib/priceFormat';
import { InputBox } from '@/ui/controls/InputBox';
import { QCheck } from '@/ui/controls/QCheck';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { inlineSpans } from '@/ui/inlineSpans';
import { QText } from '@/ui/QText';
import { DENSE_TEXT_CAP, TextSizeCap } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { trimNum } from '../sheetNumber';
import {
  legPrice,
  pnlAt,
  withOtherUnit,
  withPnl,
  withPrice,
  type LegProblem,
  type LegTerms,
  type TpslLegInput,
} from './stopLeg';
import { TPSL_AMOUNT_MAX_PCT } from './stopPlan';

interface StopLegBoxesProps {
  kind: BracketKind;
  leg: TpslLegInput;
  terms: LegTerms;
  /** How much of the position it covers. */
  pct: number;
  szDecimals: number | undefined;
  problem: LegProblem | null;
  /** The user has cleared an armed stop, while the other leg stays. */
  isRemoved: boolean;
  /** False until it is known what is armed. */
  editable: boolean;
  onChange: (leg: TpslLegInput) => void;
}

const TEXTS = {
  tp: {
    title: 'tpsl.takeProfit',
    trigger: 'tpsl.tpTrigger',
    removal: 'tpsl.confirmRemoveTp',
    market: 'tpsl.positionPreviewTp',
    limit: 'tpsl.previewTpLimit',
  },
  sl: {
    title: 'tpsl.stopLoss',
    trigger: 'tpsl.slTrigger',
    removal: 'tpsl.confirmRemoveSl',
    market: 'tpsl.positionPreviewSl',
    limit: 'tpsl.previewSlLimit',
  },
} as const;

/** A take profit or a stop loss: by its price, or by what it brings. */
export function StopLegBoxes({
  kind,
  leg,
  terms,
  pct,
  szDecimals,
  problem,
  isRemoved,
  editable,
  onChange,
}: StopLegBoxesProps) {
  const { t } = useTranslation('qel');
  const texts = TEXTS[kind];
  const px = problem ? null : legPrice(leg);
  return (
    <View style={styles.leg}>
      <View style={styles.head}>
        <View style={[styles.bar, { backgroundColor: kind === 'tp' ? qel.up : qel.down }]} />
        <QText size={13} weight="semi" style={styles.title}>
          {t(texts.title)}
        </QText>
        <QCheck
          checked={leg.limit}
          label={t('tpsl.limitOrder')}
          onPress={() => editable && onChange({ ...leg, limit: !leg.limit })}
        />
      </View>
      <TextSizeCap value={DENSE_TEXT_CAP}>
        <View style={styles.boxes}>
          <InputBox
            value={leg.px}
            onChangeText={(text) =>
              onChange(withPrice(leg, clampPriceText(text, szDecimals), terms))
            }
            placeholder={t(texts.trigger)}
            editable={editable}
            unit={t('tpsl.mark')}
            invalid={problem !== null}
            style={styles.price}
          />
          <InputBox
            value={leg.pnl}
            onChangeText={(text) => onChange(withPnl(leg, text, terms))}
            placeholder={t('tpsl.pnl')}
            name={`${t(texts.title)} ${t('tpsl.pnl')}`}
            editable={editable}
            isSigned
            unit={t(leg.pnlUnit === 'usdc' ? 'tpsl.pnlUnitUsdc' : 'tpsl.pnlUnitPct')}
            unitAccessibilityLabel={t('tpsl.pnlUnitTitle')}
            onUnitPress={() => onChange(withOtherUnit(leg, terms))}
            style={styles.pnl}
          />
        </View>
      </TextSizeCap>
      <ProblemLine problem={problem && t(problem)} />
      {isRemoved && (
        <QText size={12} color={qel.down}>
          {t(texts.removal)}
        </QText>
      )}
      {px !== null && (
        <Sentence
          text={t(leg.limit ? texts.limit : texts.market, {
            px,
            share: pct < TPSL_AMOUNT_MAX_PCT ? ` (${pct}%)` : '',
            pnl: trimNum(pnlAt(Number(px), terms), 2),
          })}
        />
      )}
    </View>
  );
}

function Sentence({ text }: { text: string }) {
  return (
    <QText size={12} color={qel.sub}>
      {inlineSpans(text).map(({ text: part, tone }, place) =>
        tone === 'plain' ? (
          part
        ) : (
          <QText key={place} size={12} weight="semi">
            {part}
          </QText>
        ),
      )}
    </QText>
  );
}

const styles = StyleSheet.create({
  leg: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  bar: { width: 3, height: 12, borderRadius: 2 },
  title: { flex: 1 },
  boxes: { flexDirection: 'row', gap: 8 },
  price: { flex: 5 },
  pnl: { flex: 4 },
});
