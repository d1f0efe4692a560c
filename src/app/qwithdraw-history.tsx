import { Frame } from '@/shell/Frame';

export default function QelWithdrawHistory() {
  return <Frame title="Withdrawal history" />;
}
