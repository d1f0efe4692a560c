import { Frame } from '@/shell/Frame';

export default function QelFeeRate() {
  return <Frame title="Fee rate" />;
}
