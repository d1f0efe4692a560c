import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { choiceCard, ChoiceTexts } from '@/ui/sheets/ChoiceTexts';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import { SIZE_MODE_LABEL_KEY, type OrderUnitPrefs } from './orderUnitPrefs';

interface UnitPreferenceSheetProps extends OrderUnitPrefs {
  open: boolean;
  /** The coin's name. */
  coin: string;
  onSelect: (unit: OrderUnitPrefs['unit'], sizeMode: OrderUnitPrefs['sizeMode']) => void;
  onClose: () => void;
}

const SIZE_MODES = ['orderSize', 'initialMargin'] as const;

/** In which unit the user enters amounts. */
export function UnitPreferenceSheet({
  open,
  coin,
  unit,
  sizeMode,
  onSelect,
  onClose,
}: UnitPreferenceSheetProps) {
  const { t } = useTranslation('qel');
  return (
    <SheetShell open={open} onClose={onClose}>
      <View style={styles.sheet}>
        <QText size={17} weight="semi">
          {t('orderForm.unitPrefTitle')}
        </QText>
        <Touchable
          role="radio"
          aria-label={coin}
          aria-checked={unit === 'coin'}
          onPress={() => onSelect('coin', sizeMode)}
          style={choiceCard(unit === 'coin')}
        >
          <ChoiceTexts title={coin} text={t('orderForm.unitPrefCoinBody', { coin })} />
        </Touchable>
        <View style={choiceCard(unit === 'usdc')}>
          <Touchable
            role="radio"
            aria-label="USDC"
            aria-checked={unit === 'usdc'}
            onPress={() => onSelect('usdc', sizeMode)}
            style={styles.texts}
          >
            <ChoiceTexts title="USDC" text={t('orderForm.unitPrefUsdcBody')} />
          </Touchable>
          <View style={styles.modes}>
            {SIZE_MODES.map((mode) => (
              <Touchable
                key={mode}
                role="radio"
                aria-label={t(SIZE_MODE_LABEL_KEY[mode])}
                aria-checked={mode === sizeMode}
                onPress={() => onSelect('usdc', mode)}
                hitSlop={8}
                style={styles.mode}
              >
                <View style={[styles.radio, mode === sizeMode && styles.radioChosen]}>
                  {mode === sizeMode && <View style={styles.dot} />}
                </View>
                <QText size={13}>{t(SIZE_MODE_LABEL_KEY[mode])}</QText>
              </Touchable>
            ))}
          </View>
        </View>
      </View>
    </SheetShell>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 12 },
  texts: { gap: 6 },
  modes: { flexDirection: 'row', flexWrap: 'wrap', gap: 20, paddingTop: 8 },
  mode: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 24 },
  radio: {
    width: 16,
    height: 16,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: qel.muted,
    alignItems: 'center',
    justifyContent: 'center',
  },
  radioChosen: { borderColor: qel.text, backgroundColor: qel.text },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: qel.card },
});
