import type { UseQueryResult } from '@tanstack/react-query';
import { isFailing } from '@/core/backend/connectivity';

/** Of figures that are 0 until the backend has answered. */
export interface ReadState {
  isLoading: boolean;
  /** There when they could not be read. */
  retry?: () => Promise<unknown>;
}

export function readStateOf(query: UseQueryResult): ReadState {
  if (query.data !== undefined) return { isLoading: false };
  if (isFailing(query)) return { isLoading: false, retry: () => query.refetch() };
  return { isLoading: query.isEnabled };
}

/** What is not read yet is absent: a 0 would be taken for the figure. */
export const onceRead = <Figures extends ReadState>(figures: Figures): Figures | undefined =>
  figures.isLoading || figures.retry ? undefined : figures;
