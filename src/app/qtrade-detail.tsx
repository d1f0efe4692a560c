import { Frame } from '@/shell/Frame';

export default function TradeDetail() {
  return <Frame title="Order details" />;
}
