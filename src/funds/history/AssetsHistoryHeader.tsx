import Ionicons from '@expo/vector-icons/Ionicons';
import { useRouter } from 'expo-router';
import { useRef, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { measureEdges } from '@/platform/measureEdges';
import { Touchable } from '@/ui/controls/Touchable';
import { BackButton } from '@/ui/frame/BackButton';
import { HEADER_MIN_HEIGHT } from '@/ui/frame/QelHeader';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { TopMenu } from './TopMenu';
import { TopMenuChoices } from './TopMenuChoices';

const HISTORIES = [
  { kind: 'deposit', href: '/qdeposit-history', name: 'withdraw.historyDeposit' },
  { kind: 'withdraw', href: '/qwithdraw-history', name: 'withdraw.historyWithdraw' },
] as const;

interface AssetsHistoryHeaderProps {
  kind: (typeof HISTORIES)[number]['kind'];
  onBack: () => void;
  right?: ReactNode;
  /** Told the header's lower edge in the window. */
  onMeasure?: (bottom: number) => void;
}

/** Over both histories of money, with the way from one to the other. */
export function AssetsHistoryHeader({ kind, onBack, right, onMeasure }: AssetsHistoryHeaderProps) {
  const { t } = useTranslation('qel');
  const router = useRouter();
  const header = useRef<View>(null);
  const [bottom, setBottom] = useState(0);
  const [isOpen, setIsOpen] = useState(false);

  const shown = t(HISTORIES.find((history) => history.kind === kind)!.name);

  const measure = () =>
    measureEdges(header.current, (edges) => {
      if (!Number.isFinite(edges.bottom) || edges.bottom <= 0) return;
      setBottom(edges.bottom);
      onMeasure?.(edges.bottom);
    });

  return (
    <View ref={header} collapsable={false} onLayout={measure} style={styles.header}>
      <BackButton onPress={onBack} />
      <Touchable
        role="button"
        aria-label={`${t('withdraw.historyAssets')} ${shown}`}
        aria-expanded={isOpen}
        hitSlop={6}
        onPress={() => setIsOpen(true)}
        style={styles.title}
      >
        <View style={styles.line}>
          <QText size={17} weight="semi">
            {t('withdraw.historyAssets')}
          </QText>
          <Ionicons name="caret-down" size={10} color={qel.sub} />
        </View>
        <QText size={12} color={qel.sub}>
          {shown}
        </QText>
      </Touchable>
      <View style={styles.right}>{right}</View>
      <TopMenu open={isOpen} top={bottom} onClose={() => setIsOpen(false)}>
        <TopMenuChoices
          label={t('withdraw.historyAssets')}
          options={HISTORIES.map((history) => ({ key: history.kind, name: t(history.name) }))}
          chosen={kind}
          onChoose={(chosen) => {
            setIsOpen(false);
            if (chosen !== kind) router.replace(hrefOf(chosen));
          }}
        />
      </TopMenu>
    </View>
  );
}

const hrefOf = (kind: AssetsHistoryHeaderProps['kind']) =>
  HISTORIES.find((history) => history.kind === kind)!.href;

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: HEADER_MIN_HEIGHT,
    paddingHorizontal: 16,
  },
  title: { alignItems: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  // As wide as the way back, so that the title stands in the middle.
  right: { width: 26, alignItems: 'flex-end' },
});
