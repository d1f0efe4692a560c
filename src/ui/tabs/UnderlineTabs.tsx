import { ScrollableTabs } from './ScrollableTabs';
import { TabRow, type TabRowProps } from './TabRow';

export interface UnderlineTabsProps extends TabRowProps {
  scrollable?: boolean;
}

export function UnderlineTabs({ scrollable = false, ...row }: UnderlineTabsProps) {
  return scrollable ? <ScrollableTabs {...row} /> : <TabRow {...row} />;
}
