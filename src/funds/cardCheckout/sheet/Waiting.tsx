import { useTranslation } from 'react-i18next';
import { ActivityIndicator } from 'react-native';
import { colors } from '@/ui/tokens';

export function Waiting() {
  const { t } = useTranslation('qel');
  return <ActivityIndicator color={colors.text.primary} aria-label={t('state.loading')} />;
}
