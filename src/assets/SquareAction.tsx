import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { STATE_DELAY_MS } from '@/ui/loading/loadPhase';
import { SkelBlock } from '@/ui/loading/SkelBlock';
import { SkelText } from '@/ui/loading/SkelText';
import { useDelayedFlag } from '@/ui/loading/useDelayedFlag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface SquareActionProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  label: string;
  onPress: () => void;
}

export function SquareAction({ icon, label, onPress }: SquareActionProps) {
  return (
    <Touchable role="button" aria-label={label} onPress={onPress} style={styles.action}>
      <View style={styles.square}>
        <Ionicons name={icon} size={20} color={qel.text} />
      </View>
      <QText size={11} numberOfLines={1}>
        {label}
      </QText>
    </Touchable>
  );
}

/** The place of an action that may still come. */
export function HeldAction() {
  const isSlow = useDelayedFlag(true, STATE_DELAY_MS);
  return (
    <View aria-hidden style={styles.action}>
      {isSlow && (
        <>
          <SkelBlock width={SIDE} height={SIDE} radius={12} />
          <SkelText width={40} size={11} />
        </>
      )}
    </View>
  );
}

const SIDE = 46;

const styles = StyleSheet.create({
  // Of four: the third may only be told later, and those before it stay where they are.
  action: { width: '25%', alignItems: 'center', gap: 6 },
  square: {
    width: SIDE,
    height: SIDE,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: qel.card,
  },
});
