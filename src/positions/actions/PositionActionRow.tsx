import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { marketName } from '@/lib/marketName';
import { PanelButton } from '@/ui/controls/PanelButton';
import { RowActionButton } from './RowActionButton';

/** Null: not possible for this position now. Absent: the screen does not offer it. */
type Handler = (() => void) | null;

export interface PositionActionRowProps {
  symbol: string;
  positionId: string;
  onLeverage?: Handler;
  onTpsl?: Handler;
  onClose?: Handler;
  dimUnavailable?: boolean;
}

export function PositionActionRow({
  symbol,
  positionId,
  onLeverage,
  onTpsl,
  onClose,
  dimUnavailable = false,
}: PositionActionRowProps) {
  const { t } = useTranslation('qel');
  const row = { symbol, positionId };
  const pressing = (handler: Handler) => ({
    about: marketName(symbol),
    onPress: handler ?? undefined,
    disabled: !handler,
    dimmed: dimUnavailable && !handler,
    style: styles.button,
  });
  return (
    <View style={styles.row}>
      {onLeverage !== undefined && (
        <PanelButton title={t('terminal.leverage')} {...pressing(onLeverage)} />
      )}
      {onTpsl !== undefined && (
        <RowActionButton {...row} kind="tpsl" title={t('terminal.tpsl')} {...pressing(onTpsl)} />
      )}
      {onClose !== undefined && (
        <RowActionButton {...row} kind="close" title={t('terminal.close')} {...pressing(onClose)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  button: { flex: 1, height: 32 },
});
