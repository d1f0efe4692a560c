import { Frame } from '@/shell/Frame';

export default function QelMarkets() {
  return <Frame title="Markets" tab />;
}
