import { Frame } from '@/shell/Frame';

export default function MyTrades() {
  return <Frame title="My trades" />;
}
