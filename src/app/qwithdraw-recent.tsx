import { Frame } from '@/shell/Frame';

export default function QelWithdrawRecent() {
  return <Frame title="Address Book" />;
}
