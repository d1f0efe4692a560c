import type { EarnSummary } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { hasContent, type LoadPhaseState } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtSignedUsdc } from '../figures/earnFormats';
import { interestColor } from '../figures/interestColor';
import { earnRowStyles } from './earnRowStyles';
import { RowsSkeleton } from './RowsSkeleton';

/** What each day has brought, as the backend lists it. */
export function DailyEarnings({ summary }: { summary: LoadPhaseState<EarnSummary> }) {
  const { t } = useTranslation('qel');
  const { phase, data, retry, retrying } = summary;
  const history = data?.history;
  return (
    <>
      <StateSlot phase={phase} minHeight={114} gutter={0} onRetry={retry} retrying={retrying}>
        <RowsSkeleton />
      </StateSlot>
      {hasContent(phase) && (
        <FadeAfterWait phase={phase}>
          <Dimmed on={phase === 'stale'}>
            {!history?.length && (
              <QText color={qel.sub}>{history ? t('trades.noRecords') : '—'}</QText>
            )}
            {history?.map(({ day, earnings }) => (
              <View key={day} style={earnRowStyles.row}>
                <QText size={13} style={earnRowStyles.facts}>
                  {day}
                </QText>
                <QText size={13} weight="med" color={interestColor(Number(earnings))}>
                  {`${fmtSignedUsdc(earnings)} USDC`}
                </QText>
              </View>
            ))}
          </Dimmed>
        </FadeAfterWait>
      )}
    </>
  );
}
