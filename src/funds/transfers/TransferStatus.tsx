import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { ReloadLine } from '@/ui/loading/ReloadLine';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import type { useSpotTransfer } from './useSpotTransfer';

type TransferStatusProps = Pick<ReturnType<typeof useSpotTransfer>, 'stage' | 'notice' | 'check'>;

/** What became of the transfer, as far as it is known. */
export function TransferStatus({ stage, notice, check }: TransferStatusProps) {
  const { t } = useTranslation('qel');
  return (
    // A phone leaves out frames that draw nothing, and what they would announce, unless told not to.
    <View aria-live="polite" collapsable={false} style={styles.status}>
      {notice && (
        <QText size={12} color={notice.isGood ? qel.up : qel.down}>
          {notice.text}
        </QText>
      )}
      {stage === 'checking' && (
        <QText size={12} color={qel.sub}>
          {t('terminal.transferChecking')}
        </QText>
      )}
      {stage === 'unconfirmed' && (
        <Touchable role="button" onPress={check} hitSlop={8}>
          <QText size={12} color={qel.down}>
            {t('terminal.transferUnconfirmed')}
          </QText>
        </Touchable>
      )}
      <ReloadLine on={stage === 'unread' || stage === 'uncheckable'} onRetry={check} />
    </View>
  );
}

/** A line that comes must not move the boxes above it under the thumb. */
const styles = StyleSheet.create({ status: { minHeight: textLineHeight(12) } });
