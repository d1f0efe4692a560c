import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AccentButton } from '../controls/AccentButton';
import { QText } from '../QText';
import { qel } from '../tokens';
import { SheetShell } from './SheetShell';

interface ExplainerSheetProps {
  title: string;
  /** Text, in which some may have a look of its own. */
  body: ReactNode;
  open: boolean;
  onClose: () => void;
}

/** Tells what a word on the screen means. */
export function ExplainerSheet({ title, body, open, onClose }: ExplainerSheetProps) {
  const { t } = useTranslation('qel');
  return (
    <SheetShell open={open} onClose={onClose}>
      <View style={styles.sheet}>
        <QText size={17} weight="semi">
          {title}
        </QText>
        <QText size={13} color={qel.sub} style={styles.body}>
          {body}
        </QText>
        <AccentButton title={t('orderForm.ok')} height={44} onPress={onClose} />
      </View>
    </SheetShell>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 12 },
  body: { lineHeight: 20, marginBottom: 1 },
});
