import { Frame } from '@/shell/Frame';

export default function NotificationDetailScreen() {
  return <Frame title="Notification" />;
}
