import Ionicons from '@expo/vector-icons/Ionicons';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { create } from 'zustand';
import { useIsAuthenticated } from '@/auth/authContext';
import { useReferralSummary } from '@/auth/profile/referral';
import { useMe } from '@/auth/profile/useMe';
import { clamp } from '@/lib/clamp';
import { APP_SHARE_URL } from '@/settings/hosts';
import { RadioRow } from '@/ui/controls/RadioRow';
import { useCopy } from '@/ui/controls/useCopy';
import { QText } from '@/ui/QText';
import { telegramShareUrl, xShareUrl } from '@/ui/sharing/shareLinks';
import { SharingButton } from '@/ui/sharing/SharingButton';
import { TelegramLogo } from '@/ui/sharing/TelegramLogo';
import { usePictureActions } from '@/ui/sharing/usePictureActions';
import { TextSizeCap } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { ShareCard } from './ShareCard';
import {
  buildShareText,
  CARD_VARIANTS,
  SHARE_INFOS,
  type PositionShareSnapshot,
  type ShareInfo,
} from './shareSnapshot';

const SHARE_COPIED_MS = 1500;
const INFO_TEXTS = { pnl: 'pnl', roi: 'roi', both: 'pnlAndRoi' } as const;

/** As it was left: the next card begins with it. */
const useShareChoice = create<{ variant: number; info: ShareInfo }>(() => ({
  variant: 0,
  info: 'pnl',
}));

/** The cards to choose from, and the ways to pass one on. */
export function ShareCards({ snapshot }: { snapshot: PositionShareSnapshot }) {
  const { t } = useTranslation('qel');
  const isSignedIn = useIsAuthenticated();
  const me = useMe(isSignedIn).data;
  const referral = useReferralSummary(isSignedIn).data;
  const referralCode = (referral?.codeUnlocked && referral.referralCode) || null;
  const link = (referralCode && referral?.shareUrl) || APP_SHARE_URL;

  const { width: page } = useWindowDimensions();
  const width = clamp(Math.round(page * 0.74), 250, 340);
  const variants = snapshot.closed ? [0] : Array.from({ length: CARD_VARIANTS }, (_, n) => n);
  const choice = useShareChoice();
  const { info } = choice;
  const variant = Math.min(choice.variant, variants.length - 1);
  const pages = useRef<ScrollView>(null);

  const card = useRef<View>(null);
  const actions = usePictureActions(card);
  const { isCopied, copy } = useCopy(SHARE_COPIED_MS);
  const text = buildShareText(snapshot, info, link, t);
  const icon = { size: 20, color: qel.text };

  return (
    <View style={styles.body}>
      <ScrollView
        ref={pages}
        horizontal
        onContentSizeChange={() => pages.current?.scrollTo({ x: variant * page, animated: false })}
        pagingEnabled
        scrollEnabled={variants.length > 1}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        // A browser does not tell when a swipe has come to rest.
        onScroll={({ nativeEvent }) => {
          const at = Math.round(nativeEvent.contentOffset.x / page);
          useShareChoice.setState({ variant: clamp(at, 0, variants.length - 1) });
        }}
      >
        {variants.map((each) => (
          <View key={each} style={[styles.page, { width: page }]}>
            {/* A picture: its texts fit their places at one size. */}
            <TextSizeCap value={1}>
              <ShareCard
                ref={each === variant ? card : undefined}
                snapshot={snapshot}
                info={info}
                variant={each}
                width={width}
                handle={me?.profile?.handle || null}
                link={link}
                referralCode={referralCode}
              />
            </TextSizeCap>
          </View>
        ))}
      </ScrollView>
      {variants.length > 1 && (
        <View
          role="img"
          aria-label={t('positionShare.cardStyle', { n: variant + 1, total: variants.length })}
          style={styles.bars}
        >
          {variants.map((each) => (
            <View key={each} style={[styles.bar, each === variant && styles.current]} />
          ))}
        </View>
      )}
      <View style={styles.choices}>
        <QText size={12} color={qel.sub}>
          {t('positionShare.selectInformation')}
        </QText>
        <RadioRow
          label={t('positionShare.selectInformation')}
          options={SHARE_INFOS.map((id) => ({ id, label: t(`positionShare.${INFO_TEXTS[id]}`) }))}
          chosen={info}
          onChange={(id) => useShareChoice.setState({ info: id })}
        />
        <View style={styles.actions}>
          <SharingButton
            icon={<Ionicons name="download-outline" {...icon} />}
            label={t('positionShare.save')}
            disabled={actions.busy}
            onPress={() => actions.save(t('positionShare.save'), t('pnl.cardSavedToPhotos'))}
          />
          <SharingButton
            icon={<Ionicons name="link-outline" {...icon} />}
            label={t(isCopied ? 'positionShare.copied' : 'positionShare.copy')}
            disabled={actions.busy}
            onPress={() => actions.run(() => copy(text))}
          />
          <SharingButton
            icon={<TelegramLogo size={20} />}
            label={t('positionShare.telegram')}
            disabled={actions.busy}
            onPress={() => actions.openLink(telegramShareUrl(text, link))}
          />
          <SharingButton
            icon={<Ionicons name="logo-x" size={18} color={qel.text} />}
            label={t('positionShare.x')}
            disabled={actions.busy}
            onPress={() => actions.openLink(xShareUrl(text, link))}
          />
          <SharingButton
            icon={<Ionicons name="ellipsis-horizontal" {...icon} />}
            label={t('positionShare.more')}
            disabled={actions.busy}
            onPress={() => actions.share(t('positionShare.more'))}
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: 12 },
  page: { alignItems: 'center' },
  bars: { flexDirection: 'row', justifyContent: 'center', gap: 4 },
  bar: { width: 10, height: 3, borderRadius: 2, backgroundColor: qel.muted },
  current: { width: 18, backgroundColor: qel.text },
  choices: { gap: 10, paddingHorizontal: 16 },
  actions: { flexDirection: 'row', gap: 4, marginTop: 4 },
});
