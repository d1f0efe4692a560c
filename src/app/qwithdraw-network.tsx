import { Frame } from '@/shell/Frame';

export default function QelWithdrawNetwork() {
  return <Frame title="Choose Network" />;
}
