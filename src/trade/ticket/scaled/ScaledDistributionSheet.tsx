import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ScaledIllustration } from '@/trade/explainer/drawings/ScaledIllustration';
import { ScaledTrendGlyph } from '@/trade/explainer/drawings/ScaledTrendGlyph';
import { explainerBodyHeight } from '@/trade/explainer/explainerHeight';
import { Touchable } from '@/ui/controls/Touchable';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { QText } from '@/ui/QText';
import { SheetDragSurface } from '@/ui/sheets/SheetDragSurface';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import { SCALED_DISTRIBUTIONS, type ScaledDistribution } from './scaledLadder';

interface ScaledDistributionSheetProps {
  open: boolean;
  value: ScaledDistribution;
  /** Of the random one. */
  variancePct: number;
  onSelect: (distribution: ScaledDistribution) => void;
  onClose: () => void;
}

const DESCRIPTION = {
  flat: 'scaledSheet.flatDesc',
  ascending: 'scaledSheet.ascendingDesc',
  descending: 'scaledSheet.descendingDesc',
  random: 'scaledSheet.randomDesc',
} as const;

/** How the total size is spread over the orders, with a drawing for each way. */
export function ScaledDistributionSheet({
  open,
  value,
  variancePct,
  onSelect,
  onClose,
}: ScaledDistributionSheetProps) {
  const { t } = useTranslation('qel');
  const window = useWindowDimensions();
  const nameOf = (id: ScaledDistribution) =>
    id === 'random'
      ? t('scaledSheet.randomVariance', { v: variancePct })
      : t(`scaledSheet.${id}` as const);
  return (
    <SheetShell open={open} onClose={onClose}>
      <View style={{ height: explainerBodyHeight(window.height) }}>
        <SheetDragSurface style={styles.title}>
          <QText size={17} weight="semi">
            {t('scaledSheet.title')}
          </QText>
        </SheetDragSurface>
        <SteadyScroll bounces={false}>
          {SCALED_DISTRIBUTIONS.map((id) => (
            <Touchable
              key={id}
              role="button"
              aria-label={nameOf(id)}
              aria-selected={id === value}
              onPress={() => {
                onSelect(id);
                onClose();
              }}
              style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            >
              <View style={styles.name}>
                {(id === 'ascending' || id === 'descending') && (
                  <ScaledTrendGlyph direction={id} size={16} />
                )}
                <QText size={15} weight="med">
                  {nameOf(id)}
                </QText>
              </View>
              <QText size={12} color={qel.sub}>
                {t(DESCRIPTION[id])}
              </QText>
              <ScaledIllustration
                distribution={id}
                width={Math.max(200, window.width - 40)}
                label={nameOf(id)}
                axisSize={t('orderType.scaledAxisSize')}
                axisPrice={t('orderType.scaledAxisPrice')}
                firstLabel={t('orderType.scaledFirstOrder')}
                lastLabel={t(
                  id === 'flat' ? 'orderType.scaledLastOrderFlat' : 'orderType.scaledLastOrder',
                )}
              />
            </Touchable>
          ))}
        </SteadyScroll>
      </View>
    </SheetShell>
  );
}

const styles = StyleSheet.create({
  title: { paddingBottom: 8 },
  row: { gap: 6, paddingVertical: 10 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pressed: { opacity: 0.6 },
});
