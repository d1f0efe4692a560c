import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { HeldAction, SquareAction } from './SquareAction';

interface AssetActionsProps {
  onDeposit: () => void;
  /** Undefined while nobody knows whether the account has Earn. */
  hasEarn: boolean | undefined;
  /** Null where there is nothing to transfer; undefined while that is not known. */
  onTransfer: (() => void) | null | undefined;
}

/** What can be done with the money. */
export function AssetActions({ onDeposit, hasEarn, onTransfer }: AssetActionsProps) {
  const { t } = useTranslation('qel');
  const isAwaited = hasEarn === undefined || (!hasEarn && onTransfer === undefined);
  return (
    <View style={styles.row}>
      <SquareAction icon="arrow-down" label={t('assets.deposit')} onPress={onDeposit} />
      <SquareAction
        icon="arrow-up"
        label={t('assets.withdraw')}
        onPress={() => pushGuarded('/qwithdraw')}
      />
      {isAwaited && <HeldAction />}
      {hasEarn && (
        <SquareAction
          icon="cash"
          label={t('assets.earn')}
          onPress={() => pushGuarded('/qelearn')}
        />
      )}
      {hasEarn === false && onTransfer && (
        <SquareAction icon="swap-horizontal" label={t('assets.transfer')} onPress={onTransfer} />
      )}
      <SquareAction icon="pie-chart" label={t('assets.pnl')} onPress={() => pushGuarded('/qpnl')} />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
