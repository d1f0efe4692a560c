import { Frame } from '@/shell/Frame';

export default function QelDeposit() {
  return <Frame title="Deposit USDC" />;
}
