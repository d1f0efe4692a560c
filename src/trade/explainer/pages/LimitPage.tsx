/*
 * Renders the help page for limit orders, with a pair of radios that switches it between buying
 * and selling. The chosen side is the page's only state: it picks one entry of the table of text
 * keys, and with it the drawing, its label, the explanation and both examples change together. The
 * introduction and the legend are the same for either side.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Legend } from '@/ui/figures/Legend';
import { qel } from '@/ui/tokens';
import { LimitIllustration } from '../drawings/LimitIllustration';
import { Heading, Note, Para } from '../ExplainerTexts';
import { Radio, RadioSet } from '../Radio';
import type { ExplainerPageProps } from './explainerPageProps';

/**
 * Holds translation keys, not texts, so the words are looked up at render in the current language.
 * Both sides need the same five fields, because the page reads them without knowing which side is
 * shown.
 */
const SIDES = {
  buy: {
    name: 'orderType.sideBuy',
    drawing: 'orderType.limitBuyIllustrationLabel',
    text: 'orderType.limitBuyText',
    example1: 'orderType.limitBuyExample1',
    example2: 'orderType.limitBuyExample2',
  },
  sell: {
    name: 'orderType.sideSell',
    drawing: 'orderType.limitSellIllustrationLabel',
    text: 'orderType.limitSellText',
    example1: 'orderType.limitSellExample1',
    example2: 'orderType.limitSellExample2',
  },
} as const;

export function LimitPage({ width, side: firstSide }: ExplainerPageProps) {
  const { t } = useTranslation('qel');
  // The prop only seeds the state: a different side passed later does not move the choice while
  // the page stays mounted.
  const [side, setSide] = useState(firstSide);
  const shown = SIDES[side];
  const title = t('orderType.illustrationTitle');
  return (
    <>
      <Para tone="text">{t('orderType.limitIntro')}</Para>
      <Heading
        choice={
          <RadioSet label={title}>
            {(['buy', 'sell'] as const).map((id) => (
              <Radio
                key={id}
                name={t(SIDES[id].name)}
                chosen={id === side}
                onChoose={() => setSide(id)}
              />
            ))}
          </RadioSet>
        }
      >
        {title}
      </Heading>
      <LimitIllustration side={side} width={width} label={t(shown.drawing)} />
      <Legend
        items={[
          { kind: 'dot', color: qel.text, label: t('orderType.legendCurrent') },
          { kind: 'dot', color: qel.accent, label: t('orderType.legendLimitPrice') },
        ]}
      />
      <Para above={12}>{t(shown.text)}</Para>
      <Para above={12}>{t('orderType.exampleLabel')}</Para>
      <Note above={0}>{t(shown.example1)}</Note>
      <Note>{t(shown.example2)}</Note>
    </>
  );
}
