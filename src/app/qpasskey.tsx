import { Frame } from '@/shell/Frame';

export default function PasskeyScreen() {
  return <Frame title="Passkeys" />;
}
