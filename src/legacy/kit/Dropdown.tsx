import Ionicons from '@expo/vector-icons/Ionicons';
import { useRef, useState } from 'react';
import { Modal, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { measureEdges } from '@/platform/measureEdges';
import type { Edges } from '@/platform/measureEdges.types';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing } from '@/ui/tokens';

interface DropdownProps {
  value: string;
  options: readonly string[];
  /** Also called for the current one. */
  onChange: (option: string) => void;
  accessibilityLabel: string;
}

/** From the edge of the window. */
const LEAST_MARGIN = 8;

export function Dropdown({ value, options, onChange, accessibilityLabel }: DropdownProps) {
  const trigger = useRef<View>(null);
  const { width } = useWindowDimensions();
  /** Where the trigger stands while the menu is open. */
  const [edges, setEdges] = useState<Edges | null>(null);
  const close = () => setEdges(null);

  return (
    <View ref={trigger} collapsable={false}>
      <Touchable
        role="button"
        aria-label={accessibilityLabel}
        aria-expanded={edges !== null}
        hitSlop={8}
        onPress={() => measureEdges(trigger.current, setEdges)}
        style={styles.trigger}
      >
        <Text variant="monoLabel">{value}</Text>
        <Ionicons name="chevron-down" size={14} color={colors.text.secondary} />
      </Touchable>
      {edges && (
        <Modal
          transparent
          statusBarTranslucent
          navigationBarTranslucent
          animationType="fade"
          onRequestClose={close}
        >
          {/* First, so that the focus enters the options and not the way out of them. */}
          <View
            style={[
              styles.menu,
              {
                top: edges.bottom + spacing.xs,
                right: Math.max(LEAST_MARGIN, width - edges.right),
              },
            ]}
          >
            {options.map((option) => (
              <Pressable
                key={option}
                role="button"
                aria-selected={option === value}
                onPress={() => {
                  onChange(option);
                  close();
                }}
                style={[styles.option, option === value && styles.current]}
              >
                <Text
                  variant="monoLabel"
                  color={option === value ? colors.text.primary : colors.text.secondary}
                >
                  {option}
                </Text>
              </Pressable>
            ))}
          </View>
          <Pressable role="button" aria-label="Close" onPress={close} style={styles.beside} />
        </Modal>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  trigger: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.xs + 2,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
    borderRadius: radii.pill,
  },
  menu: {
    position: 'absolute',
    zIndex: 1,
    minWidth: 104,
    paddingVertical: spacing.xs,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
    borderRadius: radii.button,
    backgroundColor: colors.bg.overlay,
  },
  option: { minHeight: 40, justifyContent: 'center', paddingHorizontal: spacing.md },
  current: { backgroundColor: colors.bg.raised },
  beside: { position: 'absolute', inset: 0, outlineWidth: 0 },
});
