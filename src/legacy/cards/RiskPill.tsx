import { colors } from '@/ui/tokens';
import { DotPill } from './DotPill';
import type { RiskLevel } from './riskLevel';

interface RiskPillProps {
  level: RiskLevel;
  label?: string;
}

export const RiskPill = ({ level, label = LOOKS[level].label }: RiskPillProps) => (
  <DotPill color={LOOKS[level].color} label={label} />
);

const LOOKS: Record<RiskLevel, { color: string; label: string }> = {
  low: { color: colors.margin.healthy, label: 'Low risk' },
  medium: { color: colors.margin.caution, label: 'Elevated' },
  high: { color: colors.margin.danger, label: 'High risk' },
};
