import { useContext } from 'react';
import { Text } from '@/ui/Text';
import { TextSizeCap } from '@/ui/textSize';
import { colors } from '@/ui/tokens';
import { useFundingCountdownText } from './useFundingCountdownText';

/** The time left to the next funding. It alone is drawn anew each second. */
export function FundingCountdown() {
  return (
    <Text
      variant="monoCaption"
      color={colors.text.secondary}
      maxFontSizeMultiplier={useContext(TextSizeCap)}
    >
      {useFundingCountdownText()}
    </Text>
  );
}
