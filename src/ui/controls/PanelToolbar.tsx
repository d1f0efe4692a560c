import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { QCheck } from './QCheck';

interface PanelToolbarProps {
  hidesOthers: boolean;
  /** What that means. Default: of other markets. */
  label?: string;
  onToggle: () => void;
  /** What can be done to all that is listed. */
  children?: ReactNode;
}

export function PanelToolbar({ hidesOthers, label, onToggle, children }: PanelToolbarProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      <QCheck
        checked={hidesOthers}
        label={label ?? t('terminal.hideOtherSymbols')}
        onPress={onToggle}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 38,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
