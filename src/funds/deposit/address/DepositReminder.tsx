import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { SlideToConfirm } from '@/ui/controls/SlideToConfirm';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';

interface DepositReminderProps {
  open: boolean;
  minimum: string;
  warning: string;
  onConfirm: () => void;
  /** Whoever does not confirm does not get to the address. */
  onLeave: () => void;
}

export function DepositReminder({
  open,
  minimum,
  warning,
  onConfirm,
  onLeave,
}: DepositReminderProps) {
  const { t } = useTranslation('qel');
  return (
    <SheetShell open={open} onClose={onLeave}>
      <View style={styles.content}>
        <QText size={17} weight="semi" role="heading">
          {t('deposit.reminderTitle')}
        </QText>
        <Reminder icon="alert-circle-outline">
          <QText size={14} weight="semi" style={styles.text}>
            {minimum}
          </QText>
        </Reminder>
        <Reminder icon="shield-checkmark-outline">
          <QText size={14} style={styles.text}>
            {warning}
          </QText>
        </Reminder>
        <SlideToConfirm
          label={t('deposit.slideToConfirm')}
          accessibilityLabel={t('withdraw.confirm')}
          height={60}
          onConfirm={onConfirm}
        />
      </View>
    </SheetShell>
  );
}

interface ReminderProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  children: ComponentProps<typeof View>['children'];
}

const Reminder = ({ icon, children }: ReminderProps) => (
  <View style={styles.row}>
    <Ionicons name={icon} size={20} color={qel.accent} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  content: { gap: 16 },
  row: { flexDirection: 'row', gap: 12 },
  text: { flex: 1 },
});
