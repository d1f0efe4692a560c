import { Frame } from '@/shell/Frame';

export default function QelDepositHistory() {
  return <Frame title="Deposit history" />;
}
