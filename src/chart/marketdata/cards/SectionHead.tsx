/*
 * Draws the heading row of a chart section: the title, an info button where there is something to
 * explain, and a share button pushed to the far end. Whether the explanation is open is kept here
 * as state, while the progress of sharing belongs to the parent and comes in as a prop.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { ExplainerSheet } from '@/ui/sheets/ExplainerSheet';
import { qel } from '@/ui/tokens';

interface SectionHeadProps {
  title: string;
  /** What the title means, where that needs to be said. */
  explanation?: ReactNode;
  /**
   * While true, the share button takes no press, so a second share cannot start from here before
   * the parent clears it.
   */
  isSharing: boolean;
  onShare: () => void;
}

export function SectionHead({ title, explanation, isSharing, onShare }: SectionHeadProps) {
  const { t } = useTranslation('qel');
  // The sheet stays mounted as long as there is an explanation; this flag only tells it to open or
  // close.
  const [isExplained, setIsExplained] = useState(false);
  return (
    <View style={styles.head}>
      <QText size={15} weight="semi" numberOfLines={2} style={styles.title}>
        {title}
      </QText>
      {explanation && (
        <>
          <Touchable
            role="button"
            aria-label={t('markets.tabInfo')}
            hitSlop={8}
            onPress={() => setIsExplained(true)}
          >
            <Ionicons name="information-circle-outline" size={16} color={qel.sub} />
          </Touchable>
          <ExplainerSheet
            title={title}
            body={explanation}
            open={isExplained}
            onClose={() => setIsExplained(false)}
          />
        </>
      )}
      {/* Not dimmed while it is busy: it is on the picture. */}
      <Touchable
        role="button"
        aria-label={t('pnl.share')}
        aria-disabled={isSharing}
        disabled={isSharing}
        hitSlop={8}
        onPress={onShare}
        style={styles.share}
      >
        <Ionicons name="share-outline" size={16} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1 },
  share: { marginLeft: 'auto' },
});
