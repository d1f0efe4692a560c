import Ionicons from '@expo/vector-icons/Ionicons';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { askToNotifyAtFirstDeposit } from '@/notifications/pushes/pushAsks';
import { APP_SHARE_URL } from '@/settings/hosts';
import { lineShareUrl, telegramShareUrl, xShareUrl } from '@/ui/sharing/shareLinks';
import { SharingButton } from '@/ui/sharing/SharingButton';
import { usePictureActions } from '@/ui/sharing/usePictureActions';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';
import { qel } from '@/ui/tokens';
import { DepositCard, type SharedAddress } from './DepositCard';

interface DepositShareSheetProps {
  /** Null: the sheet is closed. */
  shared: SharedAddress | null;
  onClose: () => void;
}

/** Passes the address on, as a picture or in words. */
export function DepositShareSheet({ shared, onClose }: DepositShareSheetProps) {
  const { t } = useTranslation('qel');
  const { target, open, onClosed } = useHeldSheetTarget(shared);
  const card = useRef<View>(null);
  const { busy, save, share, openLink } = usePictureActions(card);
  const hasActed = useRef(false);

  const words = target
    ? t('deposit.shareMessage', { network: target.network.name, address: target.address })
    : '';
  const message = `${words} ${APP_SHARE_URL}`;
  const ways = [
    {
      label: t('positionShare.save'),
      icon: <Ionicons name="download-outline" size={20} color={qel.text} />,
      act: () => save(t('positionShare.save'), t('deposit.cardSavedToPhotos')),
    },
    {
      label: t('positionShare.telegram'),
      icon: <Ionicons name="paper-plane" size={20} color={qel.brand.telegram} />,
      act: () => openLink(telegramShareUrl(message, APP_SHARE_URL)),
    },
    {
      label: t('positionShare.x'),
      icon: <Ionicons name="logo-x" size={18} color={qel.text} />,
      act: () => openLink(xShareUrl(message, APP_SHARE_URL)),
    },
    {
      label: t('deposit.shareLine'),
      icon: <Ionicons name="chatbubble-ellipses" size={20} color={qel.brand.line} />,
      act: () => openLink(lineShareUrl(message)),
    },
    {
      label: t('positionShare.more'),
      icon: <Ionicons name="ellipsis-horizontal" size={20} color={qel.text} />,
      act: () => share(t('positionShare.more')),
    },
  ];

  function close() {
    onClose();
    if (hasActed.current) void askToNotifyAtFirstDeposit();
    hasActed.current = false;
  }

  return (
    <SheetShell open={open} onClose={close} onClosed={onClosed}>
      {target && <DepositCard ref={card} {...target} />}
      <View style={styles.ways}>
        {ways.map(({ label, icon, act }) => (
          <SharingButton
            key={label}
            icon={icon}
            label={label}
            disabled={busy}
            onPress={() => {
              hasActed.current = true;
              act();
            }}
          />
        ))}
      </View>
    </SheetShell>
  );
}

const styles = StyleSheet.create({ ways: { flexDirection: 'row', marginTop: 16 } });
