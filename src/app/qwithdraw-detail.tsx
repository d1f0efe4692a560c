import { Frame } from '@/shell/Frame';

export default function QelWithdrawDetail() {
  return <Frame title="Withdrawal Details" />;
}
