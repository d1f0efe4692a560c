import type { PointsEntry } from '@contract/backend';

export type PointsKind = 'fees' | 'invite' | 'copy';

export interface PointsActivity {
  id: string;
  kind: PointsKind;
  label: string;
  points: number;
  occurredAt: string;
}

/** What the backend gave no reason for. */
const DEFAULT_LABELS: Record<PointsKind, string> = {
  fees: 'Trading fees',
  invite: 'Invite credit',
  copy: 'Copy rewards',
};

/** Newest first. */
export const pointsActivities = (entries: readonly PointsEntry[]): PointsActivity[] =>
  entries
    .map(({ id, sourceKind, reason, amount, createdAt }) => {
      const kind: PointsKind =
        sourceKind === 'invite' || sourceKind === 'copy' ? sourceKind : 'fees';
      const label = reason || DEFAULT_LABELS[kind];
      return { id, kind, label, points: Number(amount), occurredAt: createdAt };
    })
    .sort((a, b) => Date.parse(b.occurredAt) - Date.parse(a.occurredAt));
