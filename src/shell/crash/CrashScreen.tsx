import { View } from 'react-native';
import { t } from '@/i18n/translator';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { crashStyles } from './crashStyles';
import { crashText, type CrashActions } from './crashTexts';

export function CrashScreen({ retry, restart }: CrashActions) {
  return (
    <View style={crashStyles.screen}>
      <View style={crashStyles.column}>
        <QText role="heading" size={18} weight="semi" style={crashStyles.title}>
          {crashText(t, 'title')}
        </QText>
        <QText color={qel.sub} style={crashStyles.body}>
          {crashText(t, 'body')}
        </QText>
        <View style={crashStyles.actions}>
          <AccentButton title={crashText(t, 'tryAgain')} height={44} onPress={retry} />
          <DarkButton title={crashText(t, 'restart')} height={44} onPress={restart} />
        </View>
      </View>
    </View>
  );
}
