import { Frame } from '@/shell/Frame';

export default function QelPoints() {
  return <Frame title="Points" />;
}
