import Ionicons from '@expo/vector-icons/Ionicons';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { useReferralSummary } from '@/auth/profile/referral';
import { APP_SHARE_URL } from '@/settings/hosts';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { usePictureActions } from '@/ui/sharing/usePictureActions';
import { qel } from '@/ui/tokens';
import type { CardResult } from './cardFigures';
import { PnlCard } from './PnlCard';

type Action = 'download' | 'share';

/** The card, what it tells, and the ways to pass it on. */
export function PnlShare({ result }: { result: CardResult }) {
  const { t } = useTranslation('qel');
  const isSignedIn = useIsAuthenticated();
  const summary = useReferralSummary(isSignedIn).data;
  const referral =
    isSignedIn && summary?.codeUnlocked
      ? { code: summary.referralCode || null, link: summary.shareUrl || APP_SHARE_URL }
      : null;
  const [hasMoney, setHasMoney] = useState(true);
  const [hasWinRate, setHasWinRate] = useState(true);
  const card = useRef<View>(null);
  const actions = usePictureActions(card);
  const [last, setLast] = useState<Action>('download');
  const button = (action: Action) => ({
    height: 44,
    style: styles.half,
    busy: actions.busy && last === action,
    disabled: actions.busy,
  });

  return (
    <View style={styles.body}>
      <PnlCard
        ref={card}
        result={result}
        hasMoney={hasMoney}
        hasWinRate={hasWinRate}
        referral={referral}
      />
      <QText size={12} color={qel.sub} style={styles.wide}>
        {t('pnl.optionalInfoToShare')}
      </QText>
      <View style={styles.row}>
        <Option
          label={t('pnl.cumulativePnlUsd')}
          isOn={hasMoney}
          onPress={() => setHasMoney(!hasMoney)}
        />
        <Option
          label={t('pnl.winRatePct')}
          isOn={hasWinRate}
          onPress={() => setHasWinRate(!hasWinRate)}
        />
      </View>
      <View style={styles.row}>
        <DarkButton
          {...button('download')}
          title={t('pnl.download')}
          onPress={() => {
            setLast('download');
            actions.save(t('pnl.download'), t('pnl.cardSavedToPhotos'));
          }}
        />
        <AccentButton
          {...button('share')}
          title={t('pnl.share')}
          onPress={() => {
            setLast('share');
            actions.share(t('pnl.share'));
          }}
        />
      </View>
    </View>
  );
}

interface OptionProps {
  label: string;
  isOn: boolean;
  onPress: () => void;
}

const Option = ({ label, isOn, onPress }: OptionProps) => (
  <Touchable
    role="checkbox"
    aria-label={label}
    aria-checked={isOn}
    onPress={onPress}
    style={[styles.option, isOn && styles.on]}
  >
    <QText size={12} color={isOn ? qel.text : qel.sub} style={styles.label}>
      {label}
    </QText>
    <Ionicons
      name={isOn ? 'checkmark-circle' : 'ellipse-outline'}
      size={16}
      color={isOn ? qel.accent : qel.sub}
    />
  </Touchable>
);

const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  wide: { alignSelf: 'stretch' },
  row: { flexDirection: 'row', alignSelf: 'stretch', gap: 10 },
  half: { flex: 1 },
  option: {
    flex: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: qel.line,
  },
  on: { borderColor: qel.accent },
  label: { flex: 1 },
});
