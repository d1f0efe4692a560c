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
      <View style={styles.check}>
        <QCheck
          checked={hidesOthers}
          label={label ?? t('terminal.hideOtherSymbols')}
          onPress={onToggle}
        />
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 38,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  // With large texts it takes two lines: the button beside it would leave the page.
  check: { flexShrink: 1 },
});
