import { useContext } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View, type TextStyle } from 'react-native';
import type { NetworkId } from '@/funds/networks/networks';
import { HighlightedAddress } from '@/ui/figures/HighlightedAddress';
import { QText } from '@/ui/QText';
import { TextSizeCap } from '@/ui/textSize';
import { qel, qelFont } from '@/ui/tokens';

const PLACEHOLDERS = {
  hyperliquid: 'withdraw.hlAddressPlaceholder',
  arbitrum: 'withdraw.addressPlaceholder',
} as const;

interface AddressFieldProps {
  value: string;
  onChange: (text: string) => void;
  network: NetworkId | null;
}

/**
 * An input cannot colour the ends of its text. So its own text is clear, and lies exactly over the
 * coloured one: both need the same font, size and line breaks.
 */
export function AddressField({ value, onChange, network }: AddressFieldProps) {
  const { t } = useTranslation('qel');
  const textSizeCap = useContext(TextSizeCap);
  return (
    <View style={styles.field}>
      <View aria-hidden style={styles.display}>
        {value ? (
          <HighlightedAddress address={value} size={26} weight="semi" style={styles.line} />
        ) : (
          <QText size={26} weight="semi" color={qel.muted} style={styles.line}>
            {t(network ? PLACEHOLDERS[network] : 'withdraw.address')}
          </QText>
        )}
      </View>
      <TextInput
        multiline
        scrollEnabled={false}
        aria-label={t('withdraw.address')}
        value={value}
        onChangeText={onChange}
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        autoComplete="off"
        // Breaks lines as a text does.
        textBreakStrategy="highQuality"
        submitBehavior="blurAndSubmit"
        maxFontSizeMultiplier={textSizeCap}
        cursorColor={qel.accent}
        selectionColor={qel.accent}
        style={[styles.line, styles.input, CARET]}
      />
    </View>
  );
}

/** A browser draws the caret in the colour of the text, unless told otherwise. */
const CARET = { caretColor: qel.accent } as TextStyle;

const styles = StyleSheet.create({
  field: { minHeight: 68 },
  display: { pointerEvents: 'none' },
  line: { lineHeight: 34 },
  input: {
    position: 'absolute',
    inset: 0,
    padding: 0,
    margin: 0,
    borderWidth: 0,
    textAlignVertical: 'top',
    fontFamily: qelFont.semi,
    fontSize: 26,
    fontVariant: ['tabular-nums'],
    color: 'transparent',
    // In a browser: the caret shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
