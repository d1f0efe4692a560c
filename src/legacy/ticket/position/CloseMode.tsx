import { useTranslation } from 'react-i18next';
import { IS_MAINNET } from '@/settings/posture';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';
import { Badge } from '../../kit/Badge';
import { ManageFrame, type ManageFrameProps } from './ManageFrame';
import { RealizedPnl } from './RealizedPnl';
import type { PositionExit } from './usePositionExit';

interface CloseModeProps extends ManageFrameProps {
  exit: PositionExit;
}

export function CloseMode({ exit, ...frame }: CloseModeProps) {
  const { t } = useTranslation('qel');
  return (
    <ManageFrame
      {...frame}
      action={
        <Button
          variant="destructive"
          title={t('manage.closePosition')}
          loading={exit.busy}
          onPress={() => exit.close({ share: 1, limitPx: null })}
        />
      }
    >
      <Text variant="label">
        {t('manage.closeMarketPrefix')}
        <RealizedPnl position={frame.position} share={1} />
        {t('manage.closeMarketSuffix')}
      </Text>
      {exit.isLive && !IS_MAINNET && (
        <Badge tone="warning" label={t('manage.testnetReduceBadge')} />
      )}
    </ManageFrame>
  );
}
