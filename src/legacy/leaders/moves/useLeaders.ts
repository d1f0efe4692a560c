import type { FeedEvent } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { readStateOf, type ReadState } from '../../kit/readState';
import type { LeaderEvent } from '../../opening/useLeaderTrade';
import { LEADER_EVENT_FIXTURES } from '../builtIn/leaderEvents';
import { LEADER_FIXTURES, type Leader } from '../builtIn/leaders';
import { leaderEventOf } from './feedEvent';

interface Leaders extends ReadState {
  leaders: readonly Leader[];
  events: readonly LeaderEvent[];
  source: 'fixture' | 'indexer';
}

const SAMPLES: Leaders = {
  leaders: LEADER_FIXTURES,
  events: LEADER_EVENT_FIXTURES,
  isLoading: false,
  source: 'fixture',
};
const NOBODY: readonly Leader[] = [];
const NO_EVENTS: readonly LeaderEvent[] = [];

/** What leaders have done lately. */
export function useLeaders(): Leaders {
  const read = useQuery({
    queryKey: ['feed'],
    queryFn: async () => eventsOf(await answerOf(api.GET('/v1/feed'))),
    enabled: !PREVIEW,
  });
  if (PREVIEW) return SAMPLES;
  return {
    leaders: NOBODY,
    events: read.data ?? NO_EVENTS,
    source: 'indexer',
    ...readStateOf(read),
  };
}

const eventsOf = ({ events }: { events: FeedEvent[] }) => events.map(leaderEventOf);
