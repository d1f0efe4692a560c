import { Frame } from '@/shell/Frame';

export default function QelExportWallet() {
  return <Frame title="Export wallet" />;
}
