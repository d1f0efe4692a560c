import { Frame } from '@/shell/Frame';

export default function NotificationsScreen() {
  return <Frame title="Notifications" />;
}
