import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, radii, spacing } from '@/ui/tokens';
import { DepositModal } from './DepositModal';

export function DepositPill() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Touchable
        role="button"
        aria-label="Deposit"
        hitSlop={6}
        onPress={() => setIsOpen(true)}
        style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
      >
        <Text variant="label" color={colors.accent.paperInk}>
          + Deposit
        </Text>
      </Touchable>
      <DepositModal open={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    justifyContent: 'center',
    height: 32,
    paddingHorizontal: spacing.md,
    borderRadius: radii.pill,
    backgroundColor: colors.accent.paper,
  },
  pressed: { opacity: 0.85 },
});
