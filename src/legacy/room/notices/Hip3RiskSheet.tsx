import { StyleSheet, View } from 'react-native';
import { Sheet } from '@/ui/sheets/Sheet';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import type { Hip3Meta } from './useHip3Meta';

interface Hip3RiskSheetProps {
  meta: Hip3Meta;
  open: boolean;
  onClose: () => void;
}

/** What is different in a market that the venue does not run itself. */
export const Hip3RiskSheet = ({ meta: { dex, deployer }, open, onClose }: Hip3RiskSheetProps) => (
  <Sheet open={open} onClose={onClose} label="Deployer risk" keepMounted={false}>
    <View style={styles.content}>
      <Text variant="heading" role="heading">
        HIP-3 market · {dex}
      </Text>
      <Text color={colors.text.secondary}>
        This market is deployed on a HIP-3 DEX, not Hyperliquid&apos;s main book. Its risk
        parameters, oracle, and market hours are set by the deployer.
      </Text>
      <View style={styles.deployer}>
        <Text color={colors.text.muted}>Deployer</Text>
        <Text variant="monoCaption" color={colors.text.primary}>
          {deployer.slice(0, 10)}…{deployer.slice(-4)}
        </Text>
      </View>
      <Text variant="caption">
        Deployer risk badges (collateral, oracle, caps) land with the HIP-3 contract.
      </Text>
    </View>
  </Sheet>
);

const styles = StyleSheet.create({
  content: { gap: spacing.md, paddingHorizontal: spacing.gutter },
  deployer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
