import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { LivePairPicker } from './LivePairPicker';

interface PairTitleProps {
  symbol: string;
  size?: number;
  /** Each higher number opens the picker once, as a link may ask for. */
  pickerAsks?: number;
  onSelect: (symbol: string) => void;
}

/** The market that a screen shows. A tap on it opens the list of all others. */
export function PairTitle({ symbol, size = 17, pickerAsks = 0, onSelect }: PairTitleProps) {
  const { t } = useTranslation('qel');
  const { dex } = splitSymbol(symbol);
  const [isOpen, setIsOpen] = useState(pickerAsks > 0);
  const [asksMet, setAsksMet] = useState(pickerAsks);
  if (pickerAsks !== asksMet) {
    setAsksMet(pickerAsks);
    setIsOpen(true);
  }

  return (
    <View role="heading" style={styles.title}>
      <Touchable
        role="button"
        aria-label={pairLabel(symbol)}
        aria-haspopup="dialog"
        onPress={() => setIsOpen(true)}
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
      <LivePairPicker
        open={isOpen}
        current={symbol}
        onClose={() => setIsOpen(false)}
        onSelect={(chosen) => {
          setIsOpen(false);
          if (chosen !== symbol) onSelect(chosen);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flexShrink: 1, alignItems: 'flex-start' },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  name: { flexShrink: 1 },
});
