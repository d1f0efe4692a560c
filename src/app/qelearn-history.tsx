import { Frame } from '@/shell/Frame';

export default function QelEarnHistory() {
  return <Frame title="Earn history" />;
}
