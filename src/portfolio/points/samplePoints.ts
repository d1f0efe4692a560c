import type { PointsKind } from './pointsActivity';

const sample = (id: string, kind: PointsKind, points: number, label: string, time: string) => ({
  id,
  kind,
  points,
  label,
  occurredAt: `2026-06-${time}:00Z`,
});

/** What preview builds show. */
export const SAMPLE_POINTS = {
  total: 1280,
  activities: [
    sample('p1', 'fees', 410, 'Trading fees paid', '11T14:00'),
    sample('p2', 'invite', 250, 'Invited @satoshi', '10T09:00'),
    sample('p3', 'copy', 250, 'Copy volume bonus', '09T18:00'),
    sample('p4', 'invite', 250, 'Invited @calmhawk', '08T12:00'),
    sample('p5', 'copy', 120, 'Copied Mara', '07T11:00'),
  ],
  source: 'fixture' as const,
  enabled: true,
};
