/*
 * Renders the help page for scaled orders, where radios choose how the sizes are spread over the
 * orders. The chosen distribution is the page's only state; it drives the drawing, the drawing's
 * label, the label of the last order and the closing paragraph. The two key tables are indexed by
 * that same value, so a new distribution needs an entry in both.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { qel } from '@/ui/tokens';
import { ScaledIllustration } from '../drawings/ScaledIllustration';
import type { IllustratedDistribution } from '../drawings/scaledMarkers';
import { ScaledTrendGlyph } from '../drawings/ScaledTrendGlyph';
import { Heading, Para } from '../ExplainerTexts';
import { Radio, RadioSet } from '../Radio';
import type { ExplainerPageProps } from './explainerPageProps';

/**
 * The radios appear in this order. The literal types let an id index the key tables and be passed
 * to the setter.
 */
const DISTRIBUTIONS = ['flat', 'ascending', 'descending', 'random'] as const;

const NAME_KEY = {
  flat: 'orderType.scaledFlat',
  ascending: 'orderType.scaledAscending',
  descending: 'orderType.scaledDescending',
  random: 'orderType.scaledRandom',
} as const;

const SCALED_TEXT_KEY = {
  flat: 'orderType.scaledFlatText',
  ascending: 'orderType.scaledAscendingText',
  descending: 'orderType.scaledDescendingText',
  random: 'orderType.scaledRandomText',
} as const;

export function ScaledPage({ width }: ExplainerPageProps) {
  const { t } = useTranslation('qel');
  // The type argument is needed: from 'flat' alone the state would be inferred as a plain string,
  // which can't index the key tables.
  const [distribution, setDistribution] = useState<IllustratedDistribution>('flat');
  const title = t('orderType.illustrationTitle');
  return (
    <>
      <Para tone="text">{t('orderType.scaledIntro')}</Para>
      <Heading
        choice={
          <RadioSet label={title}>
            {DISTRIBUTIONS.map((id) => {
              // Used twice, for the radio and for the colour of its glyph. Flat and random have no
              // trend to show: their glyph is false, which React renders as nothing.
              const chosen = id === distribution;
              return (
                <Radio
                  key={id}
                  name={t(NAME_KEY[id])}
                  chosen={chosen}
                  onChoose={() => setDistribution(id)}
                  glyph={
                    (id === 'ascending' || id === 'descending') && (
                      <ScaledTrendGlyph direction={id} color={chosen ? qel.text : qel.sub} />
                    )
                  }
                />
              );
            })}
          </RadioSet>
        }
      >
        {title}
      </Heading>
      <ScaledIllustration
        distribution={distribution}
        width={width}
        label={t('orderType.scaledIllustrationLabel', { name: t(NAME_KEY[distribution]) })}
        axisSize={t('orderType.scaledAxisSize')}
        axisPrice={t('orderType.scaledAxisPrice')}
        firstLabel={t('orderType.scaledFirstOrder')}
        lastLabel={t(
          distribution === 'flat' ? 'orderType.scaledLastOrderFlat' : 'orderType.scaledLastOrder',
        )}
      />
      <Para above={12}>{t(SCALED_TEXT_KEY[distribution])}</Para>
    </>
  );
}
