import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { ExplainerSheet } from '@/ui/sheets/ExplainerSheet';
import { qel } from '@/ui/tokens';

/** Stands above the days, and tells where their figures come from. */
export function DetailHead() {
  const { t } = useTranslation('qel');
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={styles.head}>
      <QText weight="semi" role="heading">
        {t('pnl.profitLossHistory')}
      </QText>
      <Touchable
        role="button"
        aria-label={t('pnl.aboutDataTitle')}
        onPress={() => setIsOpen(true)}
        hitSlop={14}
      >
        <Ionicons name="information-circle-outline" size={16} color={qel.sub} />
      </Touchable>
      <ExplainerSheet
        title={t('pnl.aboutDataTitle')}
        body={t('pnl.aboutDataBody')}
        open={isOpen}
        onClose={() => setIsOpen(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
