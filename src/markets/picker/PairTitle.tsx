import Ionicons from '@expo/vector-icons/Ionicons';
import { lazy, Suspense, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { attempt } from '@/core/attempt';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { whenIdle } from '@/platform/whenIdle';
import { Touchable } from '@/ui/controls/Touchable';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** Comes after the screen around it: nobody opens it in the first second. */
const loadPicker = () => import('./LivePairPicker');
const LivePairPicker = lazy(async () => ({ default: (await loadPicker()).LivePairPicker }));

interface PairTitleProps {
  symbol: string;
  size?: number;
  /** Each higher number opens the picker once, as a link may ask for. */
  pickerAsks?: number;
  onSelect: (symbol: string) => void;
  /** Told of a market that will probably be chosen next. */
  onAhead?: (symbol: string) => void;
}

/** The market that a screen shows. A tap on it opens the list of all others. */
export function PairTitle({
  symbol,
  size = 17,
  pickerAsks = 0,
  onSelect,
  onAhead,
}: PairTitleProps) {
  const { t } = useTranslation('qel');
  const { dex } = splitSymbol(symbol);
  /** Null until it was opened for the first time. */
  const [isOpen, setIsOpen] = useState<boolean | null>(null);
  // Drawn only when its code is here: without a network the screen would break over it.
  const open = () => attempt(() => loadPicker().then(() => setIsOpen(true)));
  useEffect(() => whenIdle(() => attempt(loadPicker)), []);
  useEffect(() => {
    if (pickerAsks > 0) open();
  }, [pickerAsks]);

  return (
    <View role="heading" style={styles.title}>
      <Touchable
        role="button"
        aria-label={pairLabel(symbol)}
        aria-haspopup="dialog"
        onPress={open}
        hitSlop={10}
        style={styles.pair}
      >
        <QText size={size} weight="semi" numberOfLines={1} style={styles.name}>
          {pairLabel(symbol)}
        </QText>
        <Tag text={t('markets.perp')} />
        {dex && <DexTag dex={dex} />}
        <Ionicons name="caret-down" size={12} color={qel.sub} aria-hidden />
      </Touchable>
      {isOpen !== null && (
        <Suspense fallback={null}>
          <LivePairPicker
            open={isOpen}
            current={symbol}
            onClose={() => setIsOpen(false)}
            onAhead={onAhead}
            onSelect={(chosen) => {
              setIsOpen(false);
              if (chosen !== symbol) onSelect(chosen);
            }}
          />
        </Suspense>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flexShrink: 1, alignItems: 'flex-start' },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  name: { flexShrink: 1 },
});
