import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { NetworkInfo } from '@/funds/networks/networks';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface DepositDetailsProps {
  network: NetworkInfo;
  minDepositUsd: string;
}

/** What most people need not know, behind a line that opens it. */
export function DepositDetails({ network, minDepositUsd }: DepositDetailsProps) {
  const { t } = useTranslation('qel');
  const [isOpen, setIsOpen] = useState(false);
  const isHl = network.id === 'hyperliquid';
  return (
    <View style={styles.details}>
      {isOpen && (
        <>
          <View style={styles.columns}>
            <Fact
              name={t('deposit.minimumDepositLabel')}
              value={isHl ? t('deposit.none') : `${minDepositUsd} USDC`}
            />
            <Fact
              name={t('deposit.expectedTime')}
              value={t(isHl ? 'deposit.hlInstantShort' : 'deposit.usuallyUnderTwoMinutes')}
            />
          </View>
          <Fact
            name={t('deposit.creditedTradingEnabled')}
            value={t(isHl ? 'deposit.hlInstant' : 'deposit.oneConfirmation')}
          />
        </>
      )}
      <Touchable
        role="button"
        aria-label={t('deposit.moreDetails')}
        aria-expanded={isOpen}
        hitSlop={{ top: 8, bottom: 12, left: 12, right: 12 }}
        onPress={() => setIsOpen(!isOpen)}
        style={styles.toggle}
      >
        <QText size={13} color={qel.sub}>
          {t('deposit.moreDetails')}
        </QText>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={14} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const Fact = ({ name, value }: { name: string; value: string }) => (
  <View style={styles.fact}>
    <QText size={12} color={qel.sub}>
      {name}
    </QText>
    <QText size={13}>{value}</QText>
  </View>
);

const styles = StyleSheet.create({
  details: { gap: 12 },
  columns: { flexDirection: 'row', gap: 16 },
  fact: { flex: 1, gap: 2 },
  toggle: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center', gap: 4 },
});
