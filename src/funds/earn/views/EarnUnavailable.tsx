import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { asRead, hasContent } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { EarnAccount } from '../figures/useEarnAccount';

interface EarnUnavailableProps {
  account: EarnAccount;
  /** The skeleton of the page. */
  children: ReactNode;
}

/** For as long as the account has no Earn, or nobody knows yet whether it has. */
export function EarnUnavailable({ account, children }: EarnUnavailableProps) {
  const { t } = useTranslation('qel');
  const { isKnown, isFetching, isError, refetch } = account;
  const { phase, retry, retrying } = useLoadPhase(
    asRead({ data: isKnown || null, loading: isFetching, error: isError, retry: refetch }),
  );
  if (hasContent(phase)) {
    return (
      <QText color={qel.sub} style={styles.text}>
        {t('earn.notAvailable')}
      </QText>
    );
  }
  return (
    <StateSlot phase={phase} minHeight={279} gutter={0} onRetry={retry} retrying={retrying}>
      {children}
    </StateSlot>
  );
}

const styles = StyleSheet.create({ text: { textAlign: 'center', paddingVertical: 48 } });
