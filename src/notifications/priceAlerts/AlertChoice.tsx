import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { INPUT_BOX_HEIGHT } from '@/ui/controls/InputBox';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { ChoiceSheet } from '@/ui/sheets/ChoiceSheet';
import { qel } from '@/ui/tokens';
import { AlertField } from './AlertField';
import { labelKeyOf, type AlertLabelKey, type PriceAlertOption } from './priceAlertOptions';

interface AlertChoiceProps<Value extends string> {
  titleKey: AlertLabelKey;
  options: readonly PriceAlertOption<Value>[];
  selected: Value;
  /** Also for the option that was chosen already. */
  onSelect: (value: Value) => void;
}

/** Shows what is chosen; a tap opens the list of its options. */
export function AlertChoice<Value extends string>({
  titleKey,
  options,
  selected,
  onSelect,
}: AlertChoiceProps<Value>) {
  const { t } = useTranslation('qel');
  const [isOpen, setIsOpen] = useState(false);
  const title = t(titleKey);
  const chosen = t(labelKeyOf(options, selected)!);
  return (
    <AlertField title={title}>
      <Touchable
        role="button"
        aria-label={`${title}: ${chosen}`}
        aria-haspopup="dialog"
        onPress={() => setIsOpen(true)}
        style={({ pressed }) => [styles.box, pressed && styles.pressed]}
      >
        <QText size={13} weight="med" numberOfLines={1} style={styles.chosen}>
          {chosen}
        </QText>
        <Ionicons name="caret-down" size={12} color={qel.sub} />
      </Touchable>
      <ChoiceSheet
        open={isOpen}
        title={title}
        choices={options.map(({ value, labelKey }) => ({ id: value, label: t(labelKey) }))}
        current={selected}
        onSelect={onSelect}
        onClose={() => setIsOpen(false)}
      />
    </AlertField>
  );
}

const styles = StyleSheet.create({
  box: {
    height: INPUT_BOX_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 8,
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  chosen: { flex: 1 },
  pressed: { opacity: 0.7 },
});
