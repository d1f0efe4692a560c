import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Touchable } from '../controls/Touchable';
import { QText } from '../QText';
import { qel } from '../tokens';
import { SheetShell } from './SheetShell';
import { useSheetBody } from './useSheetBody';

export interface Choice<Id extends string> {
  id: Id;
  label: string;
  description?: string;
  icon?: ComponentProps<typeof Ionicons>['name'];
}

interface ChoiceSheetProps<Id extends string> {
  open: boolean;
  title: string;
  choices: readonly Choice<Id>[];
  current: Id;
  onSelect: (id: Id) => void;
  onClose: () => void;
  onClosed?: () => void;
  /** With a name for it: a button beside the title that explains the choice. */
  explain?: { label: string; onPress: () => void };
}

export function ChoiceSheet<Id extends string>({
  title,
  choices,
  current,
  onSelect,
  explain,
  ...sheet
}: ChoiceSheetProps<Id>) {
  return (
    <SheetShell {...sheet}>
      <View style={styles.head}>
        <QText size={17} weight="semi">
          {title}
        </QText>
        {explain && (
          <Touchable
            role="button"
            aria-label={explain.label}
            onPress={explain.onPress}
            hitSlop={12}
          >
            <Ionicons name="information-circle-outline" size={18} color={qel.sub} />
          </Touchable>
        )}
      </View>
      <ChoiceList title={title}>
        {choices.map(({ id, label, description, icon }) => (
          <Touchable
            key={id}
            role="radio"
            aria-label={label}
            aria-checked={id === current}
            onPress={() => {
              onSelect(id);
              sheet.onClose();
            }}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            {icon && <Ionicons name={icon} size={20} color={qel.text} />}
            <View style={styles.texts}>
              <QText size={15} weight="med">
                {label}
              </QText>
              {description && (
                <QText size={12} color={qel.sub}>
                  {description}
                </QText>
              )}
            </View>
            <View style={styles.mark}>
              {id === current && <Ionicons name="checkmark" size={18} color={qel.accent} />}
            </View>
          </Touchable>
        ))}
      </ChoiceList>
    </SheetShell>
  );
}

/** Part of the screen at most, so that a tap above it still closes a long list. */
const MOST_OF_SCREEN = 0.6;

function ChoiceList({ title, children }: { title: string; children: ReactNode }) {
  const { height } = useWindowDimensions();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={useSheetBody()}
      style={[styles.list, { maxHeight: height * MOST_OF_SCREEN }]}
    >
      <View role="radiogroup" aria-label={title}>
        {children}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingBottom: 6 },
  list: { flexGrow: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingVertical: 8 },
  texts: { flex: 1, gap: 3 },
  mark: { width: 18 },
  pressed: { opacity: 0.6 },
});
