import { Frame } from '@/shell/Frame';

export default function QelWithdraw() {
  return <Frame title="Withdraw USDC" />;
}
