import { lazy, Suspense, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

// With the first tap: few people have a wallet app.
const ConnectWalletSheet = lazy(async () => ({
  default: (await import('./ConnectWalletSheet')).ConnectWalletSheet,
}));

/** For whoever keeps the key of their account in a wallet app. */
export function ConnectWalletLink({ disabled }: { disabled: boolean }) {
  const { t } = useTranslation('qel');
  const [open, setOpen] = useState(false);
  const [isWanted, setIsWanted] = useState(false);

  return (
    <>
      <Touchable
        role="button"
        aria-label={t('auth.connectWallet')}
        aria-disabled={disabled}
        disabled={disabled}
        hitSlop={8}
        onPress={() => {
          setIsWanted(true);
          setOpen(true);
        }}
        style={[styles.link, disabled && styles.dimmed]}
      >
        <QText size={13} color={qel.sub} style={styles.text}>
          {t('auth.haveHlAccount')}{' '}
          <QText size={13} weight="semi">
            {t('auth.connectWalletLink')}
          </QText>
        </QText>
      </Touchable>
      {isWanted && (
        <Suspense>
          <ConnectWalletSheet open={open} onClose={() => setOpen(false)} />
        </Suspense>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'center', paddingVertical: 6 },
  text: { textAlign: 'center' },
  dimmed: { opacity: 0.4 },
});
