import { Frame } from '@/shell/Frame';

export default function QelAssets() {
  return <Frame title="Assets" tab />;
}
