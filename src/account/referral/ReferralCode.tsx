import type { Referral } from '@contract/backend';
import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtUsd } from '@/lib/numberFormat';
import { shareText } from '@/platform/shareText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { CopyIconButton } from '@/ui/controls/CopyIconButton';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { referralStyles } from './referralStyles';
import { amountOf, referralUnlockCard } from './referralUnlockCard';

/** The user's own code: to be shared, or with what is missing until it can be. */
export function ReferralCode({ summary }: { summary: Referral }) {
  const { t } = useTranslation('qel');
  const { referralCode: code, shareUrl: url } = summary;
  const card = referralUnlockCard(summary);
  const isUnlocked = card.kind === 'unlocked';
  const share = useAction(async () => {
    const outcome = await shareText(t('growth.shareMessage', { code, url }));
    if (outcome === 'copied') useToast.getState().show(t('positionShare.copied'));
    if (outcome === 'failed') useToast.getState().show(t('terminal.somethingWentWrong'));
  });
  return (
    <View style={referralStyles.card}>
      <QText size={13} color={qel.sub}>
        {t('growth.yourReferralCode')}
      </QText>
      <View style={styles.code}>
        <QText
          size={28}
          weight="semi"
          color={isUnlocked ? qel.accent : qel.muted}
          numberOfLines={1}
          adjustsFontSizeToFit
          style={styles.text}
        >
          {code}
        </QText>
        {isUnlocked ? (
          <CopyIconButton value={code} label={t('growth.copyCode')} size={22} />
        ) : (
          <Ionicons name="lock-closed" size={20} color={qel.muted} />
        )}
      </View>
      {isUnlocked && (
        <AccentButton title={t('growth.share')} height={44} onPress={() => void share.run()} />
      )}
      {card.kind === 'locked' && (
        <>
          <View style={styles.track}>
            <View style={[styles.progress, { width: `${card.progressPct}%` }]} />
          </View>
          <QText size={13} color={qel.sub}>
            {t('growth.unlockProgress', {
              amount: fmtUsd(card.remainingUsd),
              lifetime: fmtUsd(amountOf(summary.lifetimeVolume)),
              target: fmtUsd(card.targetUsd),
            })}
          </QText>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  code: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  text: { flexShrink: 1 },
  track: { height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: qel.input },
  progress: { height: '100%', borderRadius: 3, backgroundColor: qel.accent },
});
