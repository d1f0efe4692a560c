import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { KV } from '@/ui/figures/KV';
import { qel } from '@/ui/tokens';
import type { OrderSide } from '../intent';
import type { SideReading } from '../readTicket';
import type { TicketSectionProps } from '../ticketSectionProps';
import { SideCta } from './SideCta';

interface SideBlocksProps extends Pick<TicketSectionProps, 'ticket' | 'host'> {
  sides: Record<OrderSide, SideReading>;
  /** On both buttons, in place of what they do. */
  title?: string;
  onTap: (side: OrderSide) => void;
}

/** What each side may place at most and costs, above its button. */
export function SideBlocks({ ticket, host, sides, title, onTap }: SideBlocksProps) {
  const { t } = useTranslation('qel');
  const { avbl, avblStale = false, busy = false } = host;
  const isMaxStale = avbl !== null && avblStale && !ticket.reduceOnly;

  const block = (side: OrderSide, name: string, color: string) => {
    const { max, cost, approx, isBlocked } = sides[side];
    return (
      <View>
        <KV k={t('orderForm.max')} v={max} muted={isMaxStale} />
        <KV k={t('orderForm.cost')} v={cost} />
        <SideCta
          title={title ?? name}
          color={color}
          approx={approx}
          held={busy}
          blocked={isBlocked}
          tapped={ticket.tapped === side}
          onTap={() => onTap(side)}
          style={styles.cta}
        />
      </View>
    );
  };

  return (
    <>
      {block('long', t('orderForm.buyLong'), qel.up)}
      {block('short', t('orderForm.sellShort'), qel.down)}
    </>
  );
}

const styles = StyleSheet.create({ cta: { marginTop: 4 } });
