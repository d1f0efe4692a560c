import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { NameLine } from '@/ui/figures/NameLine';
import { Tag } from '@/ui/figures/Tag';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { SKEL_ROW_H } from '@/ui/loading/skeleton';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { AssetLogo } from '../icons/AssetLogo';
import type { LogoOwner } from '../icons/logoOwner';

interface MarketLineProps extends Pick<
  TouchableProps,
  'onPress' | 'onLongPress' | 'onPressIn' | 'onPressOut' | 'onTouchEnd' | 'onTouchCancel'
> {
  /** Whose logo stands before it. */
  logo: LogoOwner;
  name: string;
  quote: string;
  isFavorite: boolean;
  tags: ReactNode;
  /** What the market is, in a word or as a tag. */
  about: string;
  isAboutTag?: boolean;
  volume: string;
  price: string;
  priceUsd: string;
  /** The last column. */
  children: ReactNode;
  /** The list could not be read again. */
  isOld: boolean;
}

/** A market in the lists of the markets tab. */
export function MarketLine({
  logo,
  name,
  quote,
  isFavorite,
  tags,
  about,
  isAboutTag = false,
  volume,
  price,
  priceUsd,
  children,
  isOld,
  ...touch
}: MarketLineProps) {
  const { t } = useTranslation('qel');
  return (
    <Touchable
      role="button"
      aria-label={`${name}/${quote}`}
      accessibilityHint={price}
      {...touch}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <AssetLogo symbol={logo} size={28} />
      <View style={styles.texts}>
        <NameLine name={name}>
          {isFavorite && (
            <Ionicons name="star" size={11} color={qel.accent} aria-label={t('sheets.favorites')} />
          )}
          {tags}
          <QText size={11} color={qel.sub}>
            /{quote}
          </QText>
        </NameLine>
        <View style={[styles.facts, isOld && styles.old]}>
          {isAboutTag ? (
            <Tag text={about} />
          ) : (
            <QText size={11} color={qel.sub} numberOfLines={1} style={styles.about}>
              {about}
            </QText>
          )}
          <QText size={11} color={qel.sub} numberOfLines={1} style={styles.volume}>
            {isAboutTag ? volume : `| ${volume}`}
          </QText>
        </View>
      </View>
      <View style={marketColumns.price}>
        <QText size={15} weight="med" numberOfLines={1}>
          {price}
        </QText>
        <QText size={11} color={qel.sub} numberOfLines={1}>
          {priceUsd}
        </QText>
      </View>
      <View style={marketColumns.figure}>{children}</View>
    </Touchable>
  );
}

/** Shared with the heads above them. */
export const marketColumns = StyleSheet.create({
  // No wider than its text: what stands before it needs the room where texts are large.
  price: { maxWidth: 104, marginRight: 4, alignItems: 'flex-end', justifyContent: 'flex-end' },
  figure: { minWidth: 78, alignItems: 'flex-end', justifyContent: 'flex-end' },
});

const styles = StyleSheet.create({
  row: {
    height: SKEL_ROW_H.market,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  volume: { flexShrink: 0 },
  about: { flexShrink: 1 },
  old: { opacity: DIM_OPACITY },
});
