/*
 * Renders the help page for TWAP orders: a run of paragraphs from a table, then a captioned
 * drawing. It has no state and reads only the width from its props. The drawing asks for the label
 * of an order by its number, through a callback that translates it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { QText } from '@/ui/QText';
import { TwapIllustration } from '../drawings/TwapIllustration';
import { Heading, Para } from '../ExplainerTexts';
import type { ExplainerPageProps } from './explainerPageProps';

/**
 * Pairs of a text key and the space above that paragraph. The text key is also the React key, so
 * it may stand here only once.
 */
const PARAGRAPHS = [
  ['orderType.twapIntro', 0],
  ['orderType.twapTotalSize', 8],
  ['orderType.twapTotalTime', 8],
  ['orderType.twapCostNote', 8],
  ['orderType.twapWhenTitle', 16],
  ['orderType.twapWhenIntro', 0],
  ['orderType.twapWhenBullet1', 0],
  ['orderType.twapWhenBullet2', 0],
] as const;

export function TwapPage({ width }: ExplainerPageProps) {
  const { t } = useTranslation('qel');
  return (
    <>
      {PARAGRAPHS.map(([text, above]) => (
        <Para key={text} tone="text" above={above}>
          {t(text)}
        </Para>
      ))}
      <Heading>{t('orderType.illustrationTitle')}</Heading>
      <TwapIllustration
        width={width}
        label={t('orderType.twapIllustrationLabel')}
        orderLabel={(n) => t('orderType.twapOrderN', { n })}
      />
      <QText size={13} weight="semi" style={styles.caption}>
        {t('orderType.twapIllustrationCaption')}
      </QText>
    </>
  );
}

const styles = StyleSheet.create({ caption: { textAlign: 'center', marginTop: 3 } });
