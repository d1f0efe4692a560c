import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { colors } from '@/ui/tokens';
import arbitrum from '../../../assets/networks/arbitrum.png';
import hyperliquid from '../../../assets/networks/hyperliquid.png';
import type { NetworkId, NetworkInfo } from './networks';

/** Each bundler has its own word for a picture, and images take them all. */
const LOGOS = { arbitrum, hyperliquid } as Record<NetworkId, ImageSourcePropType>;
/** Of the white ring around a logo, as a share of its size. */
const RING_SHARE = 0.12;

interface NetworkLogoProps {
  network: NetworkInfo;
  size?: number;
  /** On a white disc, which stands out on all sides. */
  plate?: boolean;
}

export function NetworkLogo({ network, size = 34, plate = false }: NetworkLogoProps) {
  const ring = plate ? Math.round(size * RING_SHARE) : 0;
  return (
    <View style={[plate && styles.plate, { padding: ring, borderRadius: size / 2 + ring }]}>
      <Image
        source={LOGOS[network.id]}
        accessibilityLabel={network.name}
        style={{ width: size, height: size, borderRadius: size / 2 }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ plate: { backgroundColor: colors.bg.iconPlate } });
