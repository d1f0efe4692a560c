import { useState, type ComponentType } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import type { IllustratedSide } from './drawings/limitPaths';
import { explainerBodyHeight } from './explainerHeight';
import { ORDER_TYPE_LABEL_KEY } from './orderTypeLabels';
import { ConditionalPage } from './pages/ConditionalPage';
import type { ExplainerPageProps } from './pages/explainerPageProps';
import { LimitPage } from './pages/LimitPage';
import { MarketPage } from './pages/MarketPage';
import { ScaledPage } from './pages/ScaledPage';
import { TwapPage } from './pages/TwapPage';

export type ExplainedOrderType = keyof typeof ORDER_TYPE_LABEL_KEY;

export const ORDER_TYPE_TABS: readonly ExplainedOrderType[] = [
  'Limit',
  'Market',
  'Conditional',
  'TWAP',
  'Scaled',
];

const PAGES: { [Type in ExplainedOrderType]: ComponentType<ExplainerPageProps> } = {
  Limit: LimitPage,
  Market: MarketPage,
  Conditional: ConditionalPage,
  TWAP: TwapPage,
  Scaled: ScaledPage,
};

interface ExplainerStart {
  /** The page shown first. */
  type: ExplainedOrderType;
  side?: IllustratedSide;
  tabs?: readonly ExplainedOrderType[];
}

interface OrderTypeExplainerSheetProps extends ExplainerStart {
  open: boolean;
  onClose: () => void;
}

/** What each order type does, with drawings. */
export function OrderTypeExplainerSheet({ open, onClose, ...start }: OrderTypeExplainerSheetProps) {
  return (
    <SheetShell open={open} onClose={onClose}>
      <Explainer {...start} />
    </SheetShell>
  );
}

function Explainer({ type, side = 'buy', tabs = ORDER_TYPE_TABS }: ExplainerStart) {
  const { t } = useTranslation('qel');
  const window = useWindowDimensions();
  const [active, setActive] = useState(() => Math.max(0, tabs.indexOf(type)));
  const [firstSide] = useState(side);
  const shown = tabs[active] ?? 'Limit';
  const Page = PAGES[shown];
  return (
    <View style={{ height: explainerBodyHeight(window.height) }}>
      <UnderlineTabs
        scrollable
        size={15}
        tabs={tabs.map((tab) => t(ORDER_TYPE_LABEL_KEY[tab]))}
        active={active}
        onChange={setActive}
      />
      {/* By its key each page starts at its own top. */}
      <SteadyScroll key={shown} bounces={false} contentContainerStyle={styles.page}>
        <Page width={Math.max(200, window.width - 40)} side={firstSide} />
      </SteadyScroll>
    </View>
  );
}

const styles = StyleSheet.create({ page: { paddingTop: 14, paddingBottom: 8 } });
