import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { choiceCard, ChoiceTexts } from '@/ui/sheets/ChoiceTexts';
import { SheetShell } from '@/ui/sheets/SheetShell';
import type { MarginModeName } from './marginMode';

export interface MarginModeSheetProps {
  open: boolean;
  /** What is in force. */
  mode: MarginModeName;
  /** Also told of the mode that is in force already. */
  onSelect: (mode: MarginModeName) => void;
  onClose: () => void;
}

const MODES = [
  { mode: 'Cross', title: 'sheets.cross', text: 'sheets.crossDesc' },
  { mode: 'Isolated', title: 'sheets.isolated', text: 'sheets.isolatedDesc' },
] as const;

export function MarginModeSheet({ open, mode, onSelect, onClose }: MarginModeSheetProps) {
  const { t } = useTranslation('qel');
  return (
    <SheetShell open={open} onClose={onClose}>
      <View style={styles.sheet}>
        <QText size={17} weight="semi">
          {t('sheets.marginMode')}
        </QText>
        {MODES.map((choice) => {
          const isChosen = choice.mode === mode;
          return (
            <Touchable
              key={choice.mode}
              role="radio"
              aria-label={t(choice.title)}
              aria-checked={isChosen}
              aria-selected={isChosen}
              onPress={() => {
                onSelect(choice.mode);
                onClose();
              }}
              style={({ pressed }) => [choiceCard(isChosen), pressed && styles.pressed]}
            >
              <ChoiceTexts title={t(choice.title)} text={t(choice.text)} />
            </Touchable>
          );
        })}
      </View>
    </SheetShell>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 12 },
  pressed: { opacity: 0.7 },
});
