import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { setLocale } from '@/i18n/localeChoice';
import { enabledLocales } from '@/i18n/locales';
import { Touchable } from '@/ui/controls/Touchable';
import { useToast } from '@/ui/notices/toast';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import { AccountSheet, type AccountSheetProps } from '../sheet/AccountSheet';

export function LanguageSheet({ open, onClose }: AccountSheetProps) {
  const { t, i18n } = useTranslation(['common', 'qel']);
  const choose = (code: string) => {
    onClose();
    setLocale(code).catch(() => useToast.getState().show(t('qel:terminal.somethingWentWrong')));
  };
  return (
    <AccountSheet open={open} onClose={onClose} title={t('language')}>
      <View role="radiogroup" aria-label={t('language')}>
        {enabledLocales.map(({ code, label }) => (
          <Touchable
            key={code}
            role="radio"
            aria-checked={code === i18n.language}
            onPress={() => choose(code)}
            style={styles.row}
          >
            <Text style={styles.label}>{label}</Text>
            {code === i18n.language && (
              <Ionicons name="checkmark" size={18} color={colors.accent.paper} />
            )}
          </Touchable>
        ))}
      </View>
    </AccountSheet>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center' },
  label: { flex: 1 },
});
