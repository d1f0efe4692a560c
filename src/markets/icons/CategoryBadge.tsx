import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import type { Hip3Category } from './hip3Category';
import { LogoCircle } from './LogoCircle';

interface Look {
  icon: ComponentProps<typeof Ionicons>['name'];
  background: string;
  color: string;
}

const LOOKS: Record<Hip3Category, Look> = {
  metal: { icon: 'diamond-outline', background: '#3A2E14', color: '#F0B90B' },
  energy: { icon: 'flame-outline', background: '#3A1F14', color: '#FF8A3D' },
  agri: { icon: 'leaf-outline', background: '#1C3218', color: '#8BD86B' },
  fx: { icon: 'cash-outline', background: '#142E22', color: '#3EFFDC' },
  index: { icon: 'bar-chart-outline', background: '#241E3A', color: '#8C6FE6' },
};

/** Tells what a market follows that has no logo. */
export function CategoryBadge({ category, size }: { category: Hip3Category; size: number }) {
  const { icon, background, color } = LOOKS[category];
  return (
    <LogoCircle size={size} color={background} hasBorder={false}>
      <Ionicons name={icon} size={Math.max(11, Math.round(size * 0.52))} color={color} />
    </LogoCircle>
  );
}
