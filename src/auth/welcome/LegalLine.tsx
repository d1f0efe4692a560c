import { useTranslation } from 'react-i18next';
import { Linking, StyleSheet } from 'react-native';
import { attempt } from '@/core/attempt';
import { PRIVACY_URL, TERMS_URL } from '@/settings/hosts';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

const PAGES: Record<string, string> = { terms: TERMS_URL, privacy: PRIVACY_URL };

/** The text marks its two links as `<terms>…</terms>` and `<privacy>…</privacy>`. */
export function LegalLine() {
  const { t } = useTranslation('qel');
  const runs = t('auth.legalDisclaimer').matchAll(/<(\w+)>(.*?)<\/\1>|[^<]+/g);
  return (
    <QText size={12} color={qel.sub} style={styles.line}>
      {[...runs].map(([text, page, label]) =>
        page ? (
          <QText
            key={page}
            role="link"
            size={12}
            onPress={() => attempt(() => Linking.openURL(PAGES[page] ?? TERMS_URL))}
            style={styles.link}
          >
            {label}
          </QText>
        ) : (
          text
        ),
      )}
    </QText>
  );
}

const styles = StyleSheet.create({
  // So narrow that the second line is more than a leftover word.
  line: { textAlign: 'center', alignSelf: 'center', maxWidth: 290 },
  link: { textDecorationLine: 'underline' },
});
