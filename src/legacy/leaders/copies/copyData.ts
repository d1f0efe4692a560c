import type { ServerCopyRow } from '@contract/backend';
import { knownFigure } from '@/lib/knownFigure';
import { PREVIEW } from '@/settings/auth';
import type { Copies, CopyRelationship } from './copyRelationship';

export interface CopyData {
  relationships: readonly CopyRelationship[];
  /** Absent while nobody can tell. */
  totalPnlUsd?: number;
  totalAllocatedUsd?: number;
  /** The backend has answered whom the user copies. */
  engineLive: boolean;
  source: 'fixture' | 'live';
}

/** Of the copies on this device, those begun last first. */
export function deriveCopyData(copies: Copies): CopyData {
  const relationships = Object.values(copies).sort((one, other) =>
    other.startedAt.localeCompare(one.startedAt),
  );
  return {
    relationships,
    totalPnlUsd: sum(relationships.map(({ pnlSinceStartUsd }) => pnlSinceStartUsd)),
    totalAllocatedUsd: sum(relationships.map(({ settings }) => settings.allocationUsd)),
    engineLive: false,
    source: PREVIEW ? 'fixture' : 'live',
  };
}

/** Of the backend's list, which knows no amounts. */
export const serverCopyData = (rows: readonly ServerCopyRow[] | undefined): CopyData => ({
  relationships: (rows ?? []).map(relationshipOf),
  ...(rows?.length === 0 && { totalPnlUsd: 0, totalAllocatedUsd: 0 }),
  engineLive: rows !== undefined,
  source: 'live',
});

function relationshipOf(row: ServerCopyRow): CopyRelationship {
  const pausesAt = knownFigure(row.drawdownPausePct);
  return {
    wallet: row.leaderAddress,
    status: row.status,
    settings: pausesAt ? { stopLossPct: pausesAt * 100 } : {},
    startedAt: row.createdAt,
    recentTrades: [],
  };
}

const sum = (figures: readonly (number | undefined)[]) =>
  figures.reduce<number>((total, figure = 0) => total + figure, 0);
