import { Frame } from '@/shell/Frame';

export default function QelSpotRoom() {
  return <Frame title="Spot pair" />;
}
