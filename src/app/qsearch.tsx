import { Frame } from '@/shell/Frame';

export default function QelSearch() {
  return <Frame title="Search" />;
}
