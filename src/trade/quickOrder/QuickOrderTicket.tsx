import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAwaitedApproval } from '@/auth/externalWallet/walletApproval';
import { userMessage } from '@/i18n/userMessage';
import { clampPriceText } from '@/lib/priceFormat';
import { AlertText } from '@/ui/AlertText';
import { QCheck } from '@/ui/controls/QCheck';
import { Touchable } from '@/ui/controls/Touchable';
import { KV, KV_HEIGHT } from '@/ui/figures/KV';
import { SheetForm } from '@/ui/frame/SheetForm';
import { QText } from '@/ui/QText';
import { ExplainerSheet } from '@/ui/sheets/ExplainerSheet';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { useOrderSurface } from '@/venue/screen/useOrderSurface';
import type { TicketAvbl } from '../placing/useTicketAvbl';
import { SettingChip } from '../settings/SettingsChips';
import type { QuickAssetSettings } from '../settings/useQuickAssetSettings';
import { AmountGroup } from '../ticket/amount/AmountGroup';
import { AccountLines } from '../ticket/boxes/AccountLines';
import { SideCta } from '../ticket/boxes/SideCta';
import { SideSwitch } from '../ticket/boxes/SideSwitch';
import { TpslBoxes } from '../ticket/boxes/TpslBoxes';
import { QuickPriceRow } from './QuickPriceRow';
import type { QuickOrderSeed } from './quickTicket';
import { useQuickSubmit } from './useQuickSubmit';
import { useQuickTicket } from './useQuickTicket';

export interface QuickOrderTicketProps {
  open: boolean;
  onClose: () => void;
  seed: QuickOrderSeed;
  /** The venue's name of the market. */
  coin: string;
  szDecimals?: number;
  settings: QuickAssetSettings;
  available: TicketAvbl;
  onMarginMode: () => void;
  onLeverage: () => void;
  /** Without it there is no button for adding funds. */
  onAddFunds?: () => void;
  /** With price and amount as they stand; the empty text for what there is none of. */
  onGoToTerminal: (price: string, amount: string) => void;
}

export function QuickOrderTicket({
  open,
  onClose,
  seed,
  coin,
  szDecimals,
  settings,
  available: { avbl, reserve, stale, notice },
  onMarginMode,
  onLeverage,
  onAddFunds,
  onGoToTerminal,
}: QuickOrderTicketProps) {
  const { t } = useTranslation('qel');
  const { gate, leverage, marginMode } = settings;
  const { quick, market, reading, change, setSide, switchType, intentNow } = useQuickTicket(seed, {
    coin,
    szDecimals,
    leverage,
    avbl,
    reserve,
    isHeld: settings.busy,
  });
  const { submit, refusal, busy } = useQuickSubmit({
    gate,
    coin,
    quick,
    intentNow,
    open,
    onClose,
  });
  const approval = useAwaitedApproval();
  useOrderSurface(open);
  const [isSliding, setIsSliding] = useState(false);
  const [isExplaining, setIsExplaining] = useState(false);

  const { side, ticket } = quick;
  const { type, price, tpslOn, tp, sl } = ticket;
  const { problems, blocked } = reading;
  const isLong = side === 'long';
  const isStale = avbl !== null && stale;
  // What a box says already is not said again.
  const reason = blocked && !Object.values(problems).includes(blocked) ? blocked : null;

  return (
    <SheetForm
      scrollEnabled={!isSliding}
      foot={
        <>
          <SideCta
            title={t(isLong ? 'orderForm.buyLong' : 'orderForm.sellShort')}
            color={isLong ? qel.up : qel.down}
            approx={reading.approx}
            held={busy}
            blocked={blocked !== null}
            tapped
            onTap={submit}
          />
          <View style={styles.reason}>
            {busy && approval ? (
              <QText size={11} color={qel.sub}>
                {approval}
              </QText>
            ) : (
              (refusal ?? reason) && (
                <AlertText size={11} color={refusal ? qel.down : qel.sub}>
                  {refusal ?? userMessage(reason, t)}
                </AlertText>
              )
            )}
          </View>
        </>
      }
    >
      <View style={styles.ticket}>
        <View style={styles.head}>
          <SideSwitch
            compact
            sides={['long', 'short']}
            side={side}
            disabled={busy}
            onChange={setSide}
          />
          <Touchable
            role="button"
            aria-label={t('quickOrder.tradingPage')}
            onPress={() => onGoToTerminal(type === 'Limit' ? price : '', reading.amount)}
            hitSlop={10}
            style={styles.link}
          >
            <QText
              size={13}
              color={qel.sub}
              numberOfLines={1}
              adjustsFontSizeToFit
              style={styles.linkText}
            >
              {t('quickOrder.tradingPage')}
            </QText>
            <Ionicons name="arrow-forward" size={14} color={qel.sub} />
          </Touchable>
        </View>
        <QuickPriceRow
          type={type}
          price={price}
          szDecimals={szDecimals}
          problem={problems.price}
          change={change}
          onSwitchType={switchType}
        />
        <AmountGroup
          amount={ticket.amount}
          pct={reading.pct}
          coinName={market.coinName}
          name={
            market.unit === 'coin'
              ? t('quickOrder.amountCoin', { coin: market.coinName })
              : t('quickOrder.amountUsdc')
          }
          problem={problems.amount}
          change={change}
          onSliderDragging={setIsSliding}
        />
        <View>
          <AccountLines
            avbl={avbl}
            avblStale={isStale}
            notice={notice === 'portfolio' ? t('orderForm.portfolioMarginUnsupported') : undefined}
            onAddFunds={onAddFunds}
          />
          <KV k={t('orderForm.max')} v={reading.max} muted={isStale} />
          <View style={styles.cost}>
            {reading.cost && (
              <KV
                k={t('orderForm.cost')}
                v={reading.cost}
                onExplain={() => setIsExplaining(true)}
              />
            )}
          </View>
        </View>
        <View style={styles.options}>
          <QCheck
            checked={tpslOn}
            label={t('orderForm.tpsl')}
            onPress={() => change((now) => ({ ...now, tpslOn: !now.tpslOn }))}
          />
          <View style={styles.chips}>
            <SettingChip
              name={t('sheets.marginMode')}
              value={
                marginMode
                  ? t(marginMode === 'Cross' ? 'terminal.cross' : 'terminal.isolated')
                  : '—'
              }
              onPress={onMarginMode}
            />
            <SettingChip
              name={t('sheets.adjustLeverage')}
              value={`${leverage ?? '—'}x`}
              onPress={onLeverage}
            />
          </View>
        </View>
        {tpslOn && (
          <TpslBoxes
            tp={tp}
            sl={sl}
            problems={problems}
            onType={(box, text) =>
              change((now) => ({ ...now, [box]: clampPriceText(text, szDecimals) }))
            }
          />
        )}
        <ExplainerSheet
          title={t('quickOrder.costExplainTitle')}
          body={t('quickOrder.costExplainBody')}
          open={isExplaining}
          onClose={() => setIsExplaining(false)}
        />
      </View>
    </SheetForm>
  );
}

const styles = StyleSheet.create({
  ticket: { gap: 8 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    marginBottom: 4,
  },
  link: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  linkText: { flexShrink: 1 },
  // Its place is kept: nothing moves when the first digit is typed.
  cost: { height: KV_HEIGHT },
  options: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  chips: { flex: 1, flexDirection: 'row', gap: 6 },
  // Two lines, partly in the empty foot of the sheet: the button does not move for them.
  reason: { minHeight: 2 * textLineHeight(11), marginBottom: -16 },
});
