/*
 * Renders the help page for conditional orders: an introduction, then one section for a trigger
 * that executes as a limit and one for a trigger that executes at market. Both sections use the
 * same drawing component and differ by its variant. The page keeps no state and reads only the
 * width from its props, so the side that the shared props carry changes nothing here.
 */
import { useTranslation } from 'react-i18next';
import { Legend, type LegendItem } from '@/ui/figures/Legend';
import { qel } from '@/ui/tokens';
import { ConditionalIllustration } from '../drawings/ConditionalIllustration';
import { Heading, Note, Para } from '../ExplainerTexts';
import type { ExplainerPageProps } from './explainerPageProps';

export function ConditionalPage({ width }: ExplainerPageProps) {
  const { t } = useTranslation('qel');
  const limitTitle = t('orderType.limitIllustrationTitle');
  const marketTitle = t('orderType.marketIllustrationTitle');
  // Both sections explain these two dots. The limit section spreads them into a new array and adds
  // a ring for the limit price, so the shared list itself stays as it is.
  const stops: readonly LegendItem[] = [
    { kind: 'dot', color: qel.text, label: t('orderType.legendCurrent') },
    { kind: 'dot', color: qel.accent, label: t('orderType.legendStop') },
  ];
  return (
    <>
      <Para tone="text">{t('orderType.conditionalIntro')}</Para>
      <Para tone="text" above={8}>
        {t('orderType.conditionalLists')}
      </Para>
      <Heading>{limitTitle}</Heading>
      <ConditionalIllustration variant="limit" width={width} label={limitTitle} />
      <Legend
        items={[...stops, { kind: 'ring', color: qel.sub, label: t('orderType.legendLimit') }]}
      />
      <Para above={12}>{t('orderType.limitIllustrationText')}</Para>
      <Para above={12}>{t('orderType.noteLabel')}</Para>
      <Note above={0}>{t('orderType.limitNote1')}</Note>
      <Note>{t('orderType.limitNote2')}</Note>
      <Note>{t('orderType.limitNote3')}</Note>
      <Note>{t('orderType.limitNote4')}</Note>
      <Heading>{marketTitle}</Heading>
      <ConditionalIllustration variant="market" width={width} label={marketTitle} />
      <Legend items={stops} />
      <Para above={12}>{t('orderType.marketIllustrationText')}</Para>
      <Para above={12}>{t('orderType.noteLabel')}</Para>
      <Note above={0}>{t('orderType.marketNote')}</Note>
    </>
  );
}
