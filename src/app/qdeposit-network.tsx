import { Frame } from '@/shell/Frame';

export default function QelDepositNetwork() {
  return <Frame title="Choose Network" />;
}
