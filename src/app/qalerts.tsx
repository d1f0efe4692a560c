import { Frame } from '@/shell/Frame';

export default function QelPriceAlerts() {
  return <Frame title="Price Alerts" />;
}
