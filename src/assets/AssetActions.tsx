import Ionicons from '@expo/vector-icons/Ionicons';
import type { Href } from 'expo-router';
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { isBuilt } from '@/ui/frame/isBuilt';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { SquareAction } from './SquareAction';

interface PageAction {
  label: 'withdraw' | 'pnl';
  icon: ComponentProps<typeof Ionicons>['name'];
  href: Href;
}

const PAGES: readonly PageAction[] = [
  { label: 'withdraw', icon: 'arrow-up', href: '/qwithdraw' },
  { label: 'pnl', icon: 'pie-chart', href: '/qpnl' },
];

/** What can be done with the money. */
export function AssetActions({ onDeposit }: { onDeposit: () => void }) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      <SquareAction icon="arrow-down" label={t('assets.deposit')} onPress={onDeposit} />
      {PAGES.filter(({ href }) => isBuilt(href)).map(({ label, icon, href }) => (
        <SquareAction
          key={label}
          icon={icon}
          label={t(`assets.${label}`)}
          onPress={() => pushGuarded(href)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
