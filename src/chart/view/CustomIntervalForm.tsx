import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel, qelFont } from '@/ui/tokens';
import { useChartPrefs } from '../intervals/chartPrefs';
import { deriveCustomInterval, type CustomInterval } from '../intervals/customInterval';
import { CUSTOM_UNIT_SECONDS, offeredSeconds, type CustomUnit } from '../intervals/intervals';

const CUSTOM_UNITS = Object.keys(CUSTOM_UNIT_SECONDS) as CustomUnit[];

/** Makes an interval of the user's own. It is added, not chosen. */
export function CustomIntervalForm({ onAdded }: { onAdded: () => void }) {
  const { t } = useTranslation('qel');
  const { custom, addCustom } = useChartPrefs();
  const [digits, setDigits] = useState('');
  const [unit, setUnit] = useState<CustomUnit>('m');
  const [refusal, setRefusal] = useState<Refusal | null>(null);
  const interval = `${digits}${unit}`;

  function refusalText(refused: Refusal): string {
    switch (refused.reason) {
      case 'duplicate':
        return t('chart.customDuplicate', { interval, existing: refused.existing });
      case 'range':
        return t('chart.customRange');
      case 'underivable':
        return t('chart.customUnderivable', { interval });
      case 'invalid':
        return t('chart.customInvalid');
    }
  }

  function submit() {
    const result = deriveCustomInterval(Number(digits), unit, offeredSeconds(custom));
    if (!result.ok) return setRefusal(result);
    addCustom(result.label);
    onAdded();
  }

  return (
    <View>
      <View style={styles.row}>
        <TextInput
          autoFocus
          aria-label={t('chart.customIntervals')}
          value={digits}
          onChangeText={(text) => {
            setDigits(text.replace(/\D/g, ''));
            setRefusal(null);
          }}
          placeholder="10"
          placeholderTextColor={qel.sub}
          keyboardType="number-pad"
          maxLength={6}
          onSubmitEditing={submit}
          style={styles.input}
        />
        {CUSTOM_UNITS.map((name) => (
          <Touchable
            key={name}
            role="button"
            aria-label={name}
            aria-selected={name === unit}
            onPress={() => {
              setUnit(name);
              setRefusal(null);
            }}
            style={[styles.unit, name === unit && styles.chosen]}
          >
            <QText color={name === unit ? qel.text : qel.sub}>{name}</QText>
          </Touchable>
        ))}
        <AccentButton title={t('chart.customAdd')} onPress={submit} style={styles.add} />
      </View>
      {refusal && (
        <AlertText size={11} style={styles.refusal}>
          {refusalText(refusal)}
        </AlertText>
      )}
    </View>
  );
}

type Refusal = Extract<CustomInterval, { ok: false }>;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  input: {
    flex: 1,
    minWidth: 0,
    height: 40,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: qel.input,
    color: qel.text,
    fontFamily: qelFont.med,
    fontSize: 15,
  },
  unit: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderWidth: 1,
    borderColor: qel.input,
  },
  chosen: { borderColor: qel.text },
  add: { paddingHorizontal: 16 },
  refusal: { paddingTop: 6 },
});
