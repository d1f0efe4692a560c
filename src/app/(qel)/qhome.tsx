import { Frame } from '@/shell/Frame';

export default function QelHome() {
  return <Frame title="Home" tab />;
}
