import { Suspense } from 'react';
import { StyleSheet } from 'react-native';
import type { RailLook } from '@/funds/rail/railView';
import { FadeIn } from '@/ui/loading/FadeIn';
import { LoadingBox } from '@/ui/loading/LoadingBox';
import { StateSlot } from '@/ui/loading/StateSlot';
import { AddressSkeleton } from './AddressSkeleton';
import { OpenAddress, type OpenAddressProps } from './OpenAddress';
import { useAddressLoad, type Reload } from './useAddressLoad';

const ADDRESS_HEIGHT = 336;

interface AddressAreaProps extends OpenAddressProps {
  look: RailLook;
  readFailure: unknown;
  reload: Reload | null;
  onReload: (reload: Reload) => void;
}

/** The address, for as long as what is sent there is noticed. */
export function AddressArea({ look, readFailure, reload, onReload, ...address }: AddressAreaProps) {
  const { phase, retrying, failure } = useAddressLoad(look, readFailure, reload);
  const skeleton = (
    <LoadingBox style={styles.area}>
      <AddressSkeleton />
    </LoadingBox>
  );
  switch (look) {
    case 'open':
      return (
        <Suspense fallback={skeleton}>
          <FadeIn>
            <OpenAddress {...address} />
          </FadeIn>
        </Suspense>
      );
    case 'behind':
      // It catches up by itself: trying again would not help.
      return skeleton;
    default:
      return (
        <StateSlot
          phase={phase}
          retrying={retrying}
          onRetry={() => onReload({ failure })}
          gutter={0}
          minHeight={ADDRESS_HEIGHT}
        >
          <AddressSkeleton />
        </StateSlot>
      );
  }
}

const styles = StyleSheet.create({ area: { minHeight: ADDRESS_HEIGHT } });
