import { StyleSheet, View } from 'react-native';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { Sheet, type SheetProps } from '@/ui/sheets/Sheet';
import { SheetScrollView } from '@/ui/sheets/SheetScrollView';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { ErrorState } from '../../kit/ErrorState';
import { useLeaderTrade } from '../../opening/useLeaderTrade';
import { canCopy } from '../copies/canCopy';
import { useCopyRelationship } from '../copies/copies';
import type { CopyState } from './CopySlot';
import { TraderProfile } from './TraderProfile';
import { usePublicVm } from './usePublicVm';

interface TraderSheetProps extends Pick<SheetProps, 'open' | 'onClose'> {
  wallet: string;
}

/** Another trader's profile. Shut, it has no content, and so reads nothing. */
export const TraderSheet = ({ open, onClose, wallet }: TraderSheetProps) => (
  <Sheet tall open={open} onClose={onClose} label="Trader profile" keepMounted={false}>
    <SheetScrollView key={wallet} contentContainerStyle={styles.content}>
      <Trader wallet={wallet} onLeave={onClose} />
    </SheetScrollView>
  </Sheet>
);

function Trader({ wallet, onLeave }: { wallet: string; onLeave: () => void }) {
  const { vm, loading, retry, isVenueKnown } = usePublicVm(wallet);
  const { openReceipts, openCopySetup } = useLeaderTrade();
  const copy = useCopyRelationship(wallet);
  if (!vm) {
    if (retry) return <ErrorState onRetry={retry} />;
    return (
      <Text color={colors.text.secondary}>{loading ? 'Loading trader…' : 'Trader not found.'}</Text>
    );
  }
  const isQuiet = isVenueKnown && vm.positions.length === 0 && vm.activity.length === 0;
  return (
    <>
      <TraderProfile
        variant="public"
        vm={vm}
        onPositionPress={({ symbol }) => {
          onLeave();
          pushGuarded({ pathname: '/market/[symbol]', params: { symbol } });
        }}
        onOpenReceipts={(days) => openReceipts(wallet, days)}
        onCopy={canCopy(wallet) ? () => openCopySetup(wallet) : undefined}
        copyState={copy?.status as CopyState | undefined}
      />
      {retry && <ErrorState onRetry={retry} />}
      {isQuiet && (
        <View style={styles.quiet}>
          <Text variant="label">No active positions</Text>
          <Text variant="caption" style={styles.centered}>
            No open positions or recent trades on Hyperliquid.
          </Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.xl, paddingHorizontal: spacing.gutter, paddingBottom: spacing.xl },
  quiet: { alignItems: 'center', gap: spacing.xs },
  centered: { textAlign: 'center' },
});
