import { Frame } from '@/shell/Frame';

export default function QelAssetDetail() {
  return <Frame title="Perpetual account" />;
}
