import { Frame } from '@/shell/Frame';

export default function QelReferral() {
  return <Frame title="Referral" />;
}
