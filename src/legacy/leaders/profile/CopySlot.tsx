import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import { COPY_TO_COME } from '../copies/canCopy';

export type CopyState = 'none' | 'active' | 'paused';

const TELLS: Record<CopyState, string> = {
  active: "You're copying this trader — every new trade mirrors to you.",
  paused: 'Copying paused — tap to adjust or resume.',
  none: 'Allocate capital — every future trade mirrors to you proportionally.',
};

export function CopySlot({ state, onCopy }: { state: CopyState; onCopy?: () => void }) {
  return (
    <View style={styles.slot}>
      <Button
        title={onCopy && state !== 'none' ? 'Adjust copy' : 'Copy'}
        disabled={!onCopy}
        onPress={onCopy}
      />
      <Text variant="caption" style={styles.tells}>
        {onCopy ? TELLS[state] : COPY_TO_COME}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { gap: spacing.sm },
  tells: { textAlign: 'center' },
});
