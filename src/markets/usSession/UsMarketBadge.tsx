import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { Tag } from '@/ui/figures/Tag';
import { qel } from '@/ui/tokens';
import { useMarketTags } from '../icons/useMarketTags';
import { isUsEquitySymbol } from './isUsEquitySymbol';
import { sessionLabel } from './sessionLabel';
import { useUsMarketSession } from './useUsMarketSession';

/** Beside a market on a US stock: whether its home market is open. Nothing beside others. */
export function UsMarketBadge({ symbol }: { symbol: string }) {
  const tags = useMarketTags();
  return isUsEquitySymbol(symbol, tags) ? <SessionTag /> : null;
}

function SessionTag() {
  const { t } = useTranslation('qel');
  const session = useUsMarketSession();
  const isOpen = session.state === 'open';
  return (
    <View testID="us-market-badge">
      <Tag
        text={sessionLabel(session, t)}
        {...(isOpen && { color: qel.up, background: qel.upBg })}
      />
    </View>
  );
}
