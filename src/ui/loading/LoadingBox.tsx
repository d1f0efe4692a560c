import { useTranslation } from 'react-i18next';
import { View, type ViewProps } from 'react-native';
import { FadeIn } from './FadeIn';

/** Holds a skeleton: fades it in, and says "Loading" in its place. */
export function LoadingBox({ children, ...view }: ViewProps) {
  const { t } = useTranslation('qel');
  return (
    <View {...view} accessible role="progressbar" aria-label={t('state.loading')} aria-busy>
      <FadeIn>{children}</FadeIn>
    </View>
  );
}
