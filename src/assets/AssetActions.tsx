import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { isBuilt } from '@/ui/frame/isBuilt';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { HeldAction, SquareAction } from './SquareAction';

interface AssetActionsProps {
  onDeposit: () => void;
  /** Null where there is nothing to transfer; undefined while that is not known. */
  onTransfer: (() => void) | null | undefined;
}

/** What can be done with the money. */
export function AssetActions({ onDeposit, onTransfer }: AssetActionsProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      <SquareAction icon="arrow-down" label={t('assets.deposit')} onPress={onDeposit} />
      {isBuilt('/qwithdraw') && (
        <SquareAction
          icon="arrow-up"
          label={t('assets.withdraw')}
          onPress={() => pushGuarded('/qwithdraw')}
        />
      )}
      {onTransfer === undefined && <HeldAction />}
      {onTransfer && (
        <SquareAction icon="swap-horizontal" label={t('assets.transfer')} onPress={onTransfer} />
      )}
      {isBuilt('/qpnl') && (
        <SquareAction
          icon="pie-chart"
          label={t('assets.pnl')}
          onPress={() => pushGuarded('/qpnl')}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
