import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtSignedUsd, isPositive } from '@/lib/numberFormat';
import { pairLabel } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import {
  positionPnlBreakdown,
  type FillHistoryState,
} from '@/portfolio/fills/positionPnlBreakdown';
import { useVenueFillHistory } from '@/portfolio/fills/useVenueFillHistory';
import { livePnl } from '@/portfolio/livePnl';
import { Divider } from '@/ui/Divider';
import { SheetForm } from '@/ui/frame/SheetForm';
import { Dimmed } from '@/ui/loading/Dimmed';
import { SkelText } from '@/ui/loading/SkelText';
import { TapToReload } from '@/ui/loading/TapToReload';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useLiveMark } from '@/venue/prices/useLiveMarks';
import type { SheetPosition } from '../PositionSheetFrame';

interface PnlDetailProps {
  position: SheetPosition;
  wallet: string | null;
}

/** What a position has brought, after fees and funding. */
export function PnlDetail({ position, wallet }: PnlDetailProps) {
  const { t } = useTranslation('qel');
  const { side, leverage } = position.figures;
  const sideText = t(side === 'long' ? 'terminal.long' : 'terminal.short');
  const title = `${pairLabel(position.row.symbol)} ${t('terminal.perp')} · ${sideText} ${leverage}x`;
  return (
    <SheetForm title={title}>
      <PnlFigures position={position} wallet={wallet} />
    </SheetForm>
  );
}

/** Drawn again with every price. */
function PnlFigures({ position: { row, figures, venue }, wallet }: PnlDetailProps) {
  const { t } = useTranslation('qel');
  const fills = useVenueFillHistory(wallet);
  const liveMark = useLiveMark(figures.coin);
  const history: FillHistoryState = fills.data
    ? { state: 'ready', fills: fills.data }
    : { state: wallet === null || fills.isError ? 'error' : 'loading' };
  const pnl = positionPnlBreakdown({
    history,
    coin: figures.coin,
    // In a row the empty text stands for a figure that is not known.
    unrealized: venue || row.unrealizedPnl ? livePnl(figures, liveMark) : null,
    fundingPaid: venue?.cumFundingSinceOpen,
  });
  const funding =
    pnl.fundingPaid &&
    t(pnl.fundingPaid > 0 ? 'pnlDetail.fundingPaid' : 'pnlDetail.fundingReceived');

  return (
    <>
      <PnlRow name={t('pnlDetail.unrealizedPnl')} value={pnl.unrealized} isResult isStrong />
      <Dimmed on={fills.data !== undefined && fills.isError} style={styles.rows}>
        <PnlRow name={t('pnlDetail.realizedPnl')} value={pnl.realized} isResult />
        <PnlRow name={t('pnlDetail.venueFee')} value={negated(pnl.venueFees)} />
        <PnlRow name={t('pnlDetail.vorloFee')} value={negated(pnl.builderFees)} />
        <PnlRow name={t('pnlDetail.funding')} value={negated(pnl.fundingPaid)} note={funding} />
        <Divider />
        <PnlRow name={t('pnlDetail.net')} value={pnl.net} isResult isStrong />
      </Dimmed>
      <View style={styles.note}>
        {pnl.history === 'unavailable' && (
          <TapToReload size={12} onPress={() => void fills.refetch()} />
        )}
        {pnl.history === 'loading' && <SkelText size={12} width={168} />}
        {pnl.openedAt !== null && (
          <QText size={12} color={qel.muted}>
            {t('pnlDetail.openedAt', { time: fmtDateTime(pnl.openedAt) })}
          </QText>
        )}
      </View>
    </>
  );
}

interface PnlRowProps {
  name: string;
  /** In USDC. */
  value: number | null;
  /** Green or red. */
  isResult?: boolean;
  isStrong?: boolean;
  note?: string | 0 | null;
}

function PnlRow({ name, value, isResult = false, isStrong = false, note }: PnlRowProps) {
  const tone = !isResult || value === null ? qel.text : isPositive(value) ? qel.up : qel.down;
  return (
    <View style={styles.row}>
      <QText size={13} weight={isStrong ? 'semi' : 'reg'} color={isStrong ? qel.text : qel.sub}>
        {name}
      </QText>
      <QText size={13} weight={isStrong ? 'semi' : 'reg'} color={tone}>
        {fmtSignedUsd(value)}
        {note && value !== null ? ` · ${note}` : ''}
      </QText>
    </View>
  );
}

/** What was paid. Nothing is no "−$0.00". */
const negated = (value: number | null): number | null => (value ? -value : value);

const styles = StyleSheet.create({
  rows: { gap: 12 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  note: { minHeight: 20, justifyContent: 'center' },
});
