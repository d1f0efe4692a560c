import type { MarginHealth } from '@/positions/previews/marginHealth';
import { colors } from '@/ui/tokens';
import { DotPill } from './DotPill';

interface MarginPillProps {
  level: MarginHealth;
  label?: string;
}

export const MarginPill = ({ level, label = LABELS[level] }: MarginPillProps) => (
  <DotPill color={colors.margin[level]} label={label} />
);

const LABELS: Record<MarginHealth, string> = {
  healthy: 'Margin healthy',
  caution: 'Margin caution',
  danger: 'Margin danger',
};
