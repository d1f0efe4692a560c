import { Frame } from '@/shell/Frame';

export default function QelEarn() {
  return <Frame title="Earn" />;
}
