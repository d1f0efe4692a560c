import { Frame } from '@/shell/Frame';

export default function TwapRunningDetail() {
  return <Frame title="TWAP order" />;
}
