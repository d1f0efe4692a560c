import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ScaledTrendGlyph } from '@/trade/explainer/drawings/ScaledTrendGlyph';
import { Radio, RadioSet } from '@/trade/explainer/Radio';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { ScaledDistributionSheet } from './ScaledDistributionSheet';
import type { ScaledEntries } from './scaledEntries';
import { ScaledVarianceSheet } from './ScaledVarianceSheet';

type Distribution = Pick<ScaledEntries, 'distribution' | 'variancePct'>;

interface DistributionChoiceProps extends Distribution {
  onChange: (change: Partial<Distribution>) => void;
}

/** How the size is spread over the orders. */
export function DistributionChoice({
  distribution,
  variancePct,
  onChange,
}: DistributionChoiceProps) {
  const { t } = useTranslation('qel');
  const [sheet, setSheet] = useState<'none' | 'distribution' | 'variance'>('none');
  const close = () => setSheet('none');
  const title = t('orderForm.scaledDistribution');
  const choice = (id: Distribution['distribution'], name: string) => (
    <Radio
      name={name}
      size={12}
      chosen={id === distribution}
      onChoose={() => onChange({ distribution: id })}
      glyph={
        (id === 'ascending' || id === 'descending') && (
          <ScaledTrendGlyph
            direction={id}
            size={16}
            color={id === distribution ? qel.text : qel.sub}
          />
        )
      }
    />
  );
  return (
    <View style={styles.group}>
      <Touchable
        role="button"
        aria-label={title}
        onPress={() => setSheet('distribution')}
        hitSlop={6}
        style={styles.link}
      >
        <QText size={12} color={qel.sub} style={styles.linked}>
          {title}
        </QText>
      </Touchable>
      <RadioSet label={title}>
        {choice('flat', t('orderForm.scaledDistFlat'))}
        {choice('ascending', t('orderForm.scaledDistAscending'))}
        {choice('descending', t('orderForm.scaledDistDescending'))}
        <View style={styles.random}>
          {choice('random', t('orderForm.scaledRandom', { pct: variancePct }))}
          <Touchable
            role="button"
            aria-label={t('orderForm.scaledEditVariance')}
            onPress={() => setSheet('variance')}
            hitSlop={8}
          >
            <Ionicons name="pencil" size={14} color={qel.sub} />
          </Touchable>
        </View>
      </RadioSet>
      <ScaledDistributionSheet
        open={sheet === 'distribution'}
        value={distribution}
        variancePct={variancePct}
        onSelect={(id) => onChange({ distribution: id })}
        onClose={close}
      />
      <ScaledVarianceSheet
        open={sheet === 'variance'}
        value={variancePct}
        onConfirm={(pct) => {
          onChange({ variancePct: pct });
          close();
        }}
        onClose={close}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  link: { alignSelf: 'flex-start' },
  linked: { textDecorationLine: 'underline', textDecorationStyle: 'dotted' },
  random: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
