import { Frame } from '@/shell/Frame';

export default function QelCreatePriceAlert() {
  return <Frame title="New price alert" />;
}
