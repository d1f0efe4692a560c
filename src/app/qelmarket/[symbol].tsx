import { Frame } from '@/shell/Frame';

export default function QelMarketDetail() {
  return <Frame title="Market" />;
}
