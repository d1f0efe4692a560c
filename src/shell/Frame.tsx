import { StyleSheet, View } from 'react-native';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** Stands in place of a screen that is not built yet. */
export function Frame({
  title,
  tab,
  children,
}: {
  title: string;
  tab?: boolean;
  children?: React.ReactNode;
}) {
  const goBack = useGoBack('/qhome');

  return (
    <SafeScreenView style={styles.screen}>
      {tab ? (
        <QText role="heading" size={17} weight="semi" style={styles.title}>
          {title}
        </QText>
      ) : (
        <View style={styles.header}>
          <QelHeader title={title} onBack={goBack} />
        </View>
      )}
      <View style={styles.content}>{children}</View>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  title: { paddingHorizontal: 16, paddingVertical: 8 },
  content: { flex: 1, padding: 16, gap: 12 },
});
