import type { ComponentProps } from 'react';
import { PanelEmpty } from '@/ui/loading/PanelEmpty';
import { TapToReload } from '@/ui/loading/TapToReload';
import { useOneReload } from '@/ui/loading/useOneReload';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface OrdersEmptyProps {
  icon?: ComponentProps<typeof PanelEmpty>['icon'];
  label: string;
  /** Nobody can say yet whether there are orders. */
  isWaiting: boolean;
  /** Given once waiting has taken too long. */
  onReload?: () => void;
  isRetrying: boolean;
}

export function OrdersEmpty({
  icon = 'document-text-outline',
  label,
  isWaiting,
  onReload,
  isRetrying,
}: OrdersEmptyProps) {
  const offer = useOneReload(onReload !== undefined, onReload, isRetrying);
  if (offer.show) return <TapToReload onPress={offer.reload} minHeight={120} />;
  return (
    <PanelEmpty icon={icon}>
      {isWaiting || onReload ? null : (
        <QText size={12} color={qel.sub}>
          {label}
        </QText>
      )}
    </PanelEmpty>
  );
}
