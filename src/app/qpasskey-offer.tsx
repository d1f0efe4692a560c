import { Frame } from '@/shell/Frame';

export default function PasskeyOfferScreen() {
  return <Frame title="Passkey" />;
}
