import { Frame } from '@/shell/Frame';

export default function QelPnl() {
  return <Frame title="PnL analysis" />;
}
