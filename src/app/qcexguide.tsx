import { Frame } from '@/shell/Frame';

export default function QelCexGuide() {
  return <Frame title="Deposit from an exchange" />;
}
