import { Frame } from '@/shell/Frame';

export default function QelWithdrawConfirm() {
  return <Frame title="Confirm order" />;
}
