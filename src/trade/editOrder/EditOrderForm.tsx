import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAwaitedApproval } from '@/auth/externalWallet/walletApproval';
import { clampPriceText, pairLabel, parseDecimalInput, splitSymbol } from '@/lib/priceFormat';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { InputBox, INPUT_BOX_HEIGHT } from '@/ui/controls/InputBox';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { SheetForm } from '@/ui/frame/SheetForm';
import { LoadingBox } from '@/ui/loading/LoadingBox';
import { SkelBlock } from '@/ui/loading/SkelBlock';
import { TapToReload } from '@/ui/loading/TapToReload';
import { textLineHeight } from '@/ui/textSize';
import type { VenueOpenOrder } from '@/venue/orders/orderReads';
import { readPriceField } from '../ticket/boxReadings';
import { ticketProblems } from '../ticket/ticketProblems';
import type { OrderEdit } from './editOrder';
import type { EditedOrder, EditRefusal } from './useOrderEdit';
import { useRestingOrder } from './useRestingOrder';

interface EditOrderFormProps {
  order: EditedOrder;
  szDecimals?: number;
  wallet: string | undefined;
  refusal: EditRefusal | null;
  busy: boolean;
  onConfirm: (change: Omit<OrderEdit, 'symbol'>) => void;
}

export function EditOrderForm({ order, wallet, refusal, ...form }: EditOrderFormProps) {
  const { t } = useTranslation('qel');
  const { order: read, isFailed, reload } = useRestingOrder(order, wallet);
  // A change that was refused has seen the order later than the sheet.
  const [newest, setNewest] = useState<VenueOpenOrder | null | undefined>();
  if (refusal?.order !== undefined && refusal.order !== newest) setNewest(refusal.order);
  const resting = newest === undefined ? read : newest;

  const isBuy = resting ? resting.isBuy : order.isBuy;
  const note = `${pairLabel(order.symbol)} · ${t(isBuy ? 'terminal.buy' : 'terminal.sell')} ${t('terminal.limit')}`;
  const frame = { title: t('terminal.editOrderSheetTitle'), note };

  if (resting && !resting.isTrigger) {
    return (
      <EditBoxes
        {...form}
        frame={frame}
        coin={splitSymbol(order.symbol).base}
        resting={resting}
        refusal={refusal?.text}
      />
    );
  }
  if (resting !== undefined) {
    return (
      <SheetForm {...frame}>
        <AlertText size={13} style={styles.gone}>
          {t(resting ? 'terminal.triggerOrdersEditTpsl' : 'terminal.orderNotResting')}
        </AlertText>
      </SheetForm>
    );
  }
  return (
    <SheetForm {...frame} foot={<ConfirmFoot busy={false} disabled />}>
      {isFailed ? (
        <TapToReload onPress={reload} minHeight={BOXES_HEIGHT} />
      ) : (
        <LoadingBox style={styles.boxes}>
          <View style={styles.waiting}>
            <SkelBlock height={INPUT_BOX_HEIGHT} radius={8} tone="card" />
            <SkelBlock height={INPUT_BOX_HEIGHT} radius={8} tone="card" />
          </View>
        </LoadingBox>
      )}
    </SheetForm>
  );
}

interface EditBoxesProps extends Pick<EditOrderFormProps, 'szDecimals' | 'busy' | 'onConfirm'> {
  frame: { title: string; note: string };
  coin: string;
  resting: VenueOpenOrder;
  refusal?: string;
}

function EditBoxes({ frame, coin, resting, refusal, szDecimals, busy, onConfirm }: EditBoxesProps) {
  const { t } = useTranslation('qel');
  const [price, setPrice] = useState(resting.limitPx);
  const [size, setSize] = useState({ text: resting.sz, of: resting.sz });
  /** Was about what stood in the boxes before. */
  const [pastRefusal, setPastRefusal] = useState<string>();
  // A part has filled: what is left is less than what stands there.
  if (size.of !== resting.sz) setSize({ text: resting.sz, of: resting.sz });

  const newPrice = readPriceField(price, szDecimals);
  const newSize = parseDecimalInput(size.text);
  const priceProblem =
    newPrice.state === 'offTick'
      ? ticketProblems.priceOffTick(newPrice.tick)
      : newPrice.state === 'invalid'
        ? ticketProblems.invalidNumber()
        : undefined;
  const sizeProblem =
    size.text.trim() !== '' && newSize === null ? ticketProblems.invalidNumber() : undefined;
  const isReady = newPrice.state === 'valid' && newSize !== null && newSize > 0;

  return (
    <SheetForm
      {...frame}
      foot={
        <ConfirmFoot
          refusal={refusal === pastRefusal ? undefined : refusal}
          busy={busy}
          disabled={!isReady || szDecimals === undefined}
          onConfirm={() => {
            if (!isReady || szDecimals === undefined) return;
            setPastRefusal(undefined);
            onConfirm({ seen: resting, szDecimals, price: newPrice.value, size: newSize });
          }}
        />
      }
    >
      <View style={styles.boxes}>
        <WithProblem problem={priceProblem}>
          <InputBox
            value={price}
            onChangeText={(text) => {
              setPrice(clampPriceText(text, szDecimals));
              setPastRefusal(refusal);
            }}
            placeholder={t('terminal.editLimitPrice')}
            unit="USDC"
            invalid={priceProblem !== undefined}
          />
        </WithProblem>
        <WithProblem problem={sizeProblem}>
          <InputBox
            value={size.text}
            onChangeText={(text) => {
              setSize({ ...size, text });
              setPastRefusal(refusal);
            }}
            placeholder={t('terminal.editOrderSize')}
            unit={coin}
            invalid={sizeProblem !== undefined}
          />
        </WithProblem>
      </View>
    </SheetForm>
  );
}

interface ConfirmFootProps {
  refusal?: string;
  busy: boolean;
  disabled: boolean;
  onConfirm?: () => void;
}

function ConfirmFoot({ refusal, busy, disabled, onConfirm }: ConfirmFootProps) {
  const { t } = useTranslation('qel');
  const approval = useAwaitedApproval();
  return (
    <>
      <View style={styles.refusal}>
        {refusal !== undefined && <AlertText size={11}>{refusal}</AlertText>}
      </View>
      <AccentButton
        title={t('terminal.confirm')}
        height={44}
        busy={busy}
        busyTitle={approval ?? t('terminal.updating')}
        disabled={disabled}
        onPress={onConfirm}
      />
    </>
  );
}

const BOXES_HEIGHT = 2 * (INPUT_BOX_HEIGHT + textLineHeight(11));

const styles = StyleSheet.create({
  boxes: { gap: 8, minHeight: BOXES_HEIGHT },
  waiting: { gap: textLineHeight(11) },
  gone: { textAlign: 'center', paddingVertical: 24 },
  refusal: { minHeight: 2 * textLineHeight(11), justifyContent: 'flex-end' },
});
