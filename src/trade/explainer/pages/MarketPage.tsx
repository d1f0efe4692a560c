/*
 * Renders the help page for market orders: an introduction, one drawing with a legend of a single
 * dot, then an explanation and a note. It has no state and takes only the width from the shared
 * props, so the side passed to it has no effect.
 */
import { useTranslation } from 'react-i18next';
import { Legend } from '@/ui/figures/Legend';
import { qel } from '@/ui/tokens';
import { MarketIllustration } from '../drawings/MarketIllustration';
import { Heading, Note, Para } from '../ExplainerTexts';
import type { ExplainerPageProps } from './explainerPageProps';

export function MarketPage({ width }: ExplainerPageProps) {
  const { t } = useTranslation('qel');
  return (
    <>
      <Para tone="text">{t('orderType.marketIntro')}</Para>
      <Heading>{t('orderType.illustrationTitle')}</Heading>
      <MarketIllustration width={width} label={t('orderType.marketIllustrationLabel')} />
      <Legend items={[{ kind: 'dot', color: qel.accent, label: t('orderType.legendCurrent') }]} />
      <Note above={12}>{t('orderType.marketText')}</Note>
      <Para above={12}>{t('orderType.noteLabel')}</Para>
      <Para>{t('orderType.marketNoteText')}</Para>
    </>
  );
}
