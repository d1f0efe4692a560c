import { useContext } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { QText } from '@/ui/QText';
import { TextSizeCap } from '@/ui/textSize';
import { qel, qelFont } from '@/ui/tokens';
import { AlertField } from './AlertField';
import { clampNote, noteCounterText } from './priceAlertNote';

interface AlertNoteProps {
  note: string;
  onChange: (note: string) => void;
}

export function AlertNote({ note, onChange }: AlertNoteProps) {
  const { t } = useTranslation('qel');
  return (
    <AlertField title={t('alerts.note')}>
      <View style={styles.box}>
        <TextInput
          aria-label={t('alerts.note')}
          value={note}
          onChangeText={(text) => onChange(clampNote(text))}
          placeholder={t('alerts.notePlaceholder')}
          placeholderTextColor={qel.hint}
          multiline
          maxFontSizeMultiplier={useContext(TextSizeCap)}
          style={styles.input}
        />
        <QText size={11} color={qel.hint} style={styles.counter}>
          {noteCounterText(note)}
        </QText>
      </View>
    </AlertField>
  );
}

const styles = StyleSheet.create({
  box: { height: 72, padding: 8, borderRadius: 8, backgroundColor: qel.input },
  input: {
    flex: 1,
    padding: 0,
    fontFamily: qelFont.med,
    fontSize: 13,
    color: qel.text,
    textAlignVertical: 'top',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  counter: { position: 'absolute', right: 10, bottom: 6 },
});
