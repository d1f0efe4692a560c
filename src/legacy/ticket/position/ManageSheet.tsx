import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { clock } from '@/platform/clock';
import { useHasTurned } from '@/positions/sheets/useHasTurned';
import { Sheet } from '@/ui/sheets/Sheet';
import { useIsOpen } from '@/ui/sheets/useIsOpen';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import { Skeleton } from '../../kit/Skeleton';
import { TallForm } from '../../kit/TallForm';
import { CloseMode } from './CloseMode';
import { ManageFrame, type ManageMode } from './ManageFrame';
import { ManageReceipt, type ManageOutcome } from './ManageReceipt';
import { ReduceMode } from './ReduceMode';
import { StopsMode } from './StopsMode';
import { useManagedPosition } from './useManagedPosition';
import { usePositionExit } from './usePositionExit';

interface ManageSheetProps {
  open: boolean;
  positionId: string;
  onClose: () => void;
}

/** Changes one position: its stops, its size, or that there is one. */
export function ManageSheet({ open, positionId, onClose }: ManageSheetProps) {
  const about = open ? positionId : null;
  const [opening, setOpening] = useState<{ count: number; about: string | null }>({
    count: 0,
    about: null,
  });
  if (about !== opening.about) setOpening({ count: opening.count + (open ? 1 : 0), about });
  return (
    <Sheet open={open} onClose={onClose} label="Manage position" tall keepMounted={false}>
      <ManagePosition
        key={opening.count}
        id={positionId}
        opening={opening.count}
        open={open}
        onClose={onClose}
      />
    </Sheet>
  );
}

interface ManagePositionProps {
  id: string;
  opening: number;
  open: boolean;
  onClose: () => void;
}

function ManagePosition({ id, opening, open, onClose }: ManagePositionProps) {
  const { t } = useTranslation('qel');
  const isOpen = useIsOpen(open);
  const [mode, setMode] = useState<ManageMode>('menu');
  const [outcome, setOutcome] = useState<ManageOutcome | null>(null);
  const { position: current, isLoading, closing } = useManagedPosition(id);
  const hasTurned = useHasTurned(opening, current?.figures.side);
  const position = hasTurned ? null : current;
  const isOver = hasTurned && outcome === null;
  useEffect(() => {
    if (isOver) onClose();
  }, [isOver, onClose]);
  const about = () => ({
    symbol: position?.row.symbol ?? '',
    szDecimals: position?.szDecimals,
    at: clock.now(),
  });
  const exit = usePositionExit({
    position,
    mode,
    closing,
    isOpen,
    onDone: (receipt) => setOutcome({ ...about(), kind: 'close', ...receipt }),
  });

  if (outcome) return <ManageReceipt outcome={outcome} onClose={onClose} />;
  if (!position) {
    return (
      <TallForm>
        {isLoading || exit.busy ? (
          <Skeleton height={28} />
        ) : (
          <Text color={colors.text.secondary}>{t('manage.positionNotFound')}</Text>
        )}
      </TallForm>
    );
  }
  function choose(next: ManageMode) {
    exit.refuse(null);
    setMode(next);
  }
  const frame = { position, mode, onMode: choose, isOpen, trouble: exit.trouble };
  if (mode === 'tpsl') {
    return (
      <StopsMode
        {...frame}
        opening={opening}
        onArmed={(texts) => setOutcome({ ...about(), kind: 'stops', texts })}
      />
    );
  }
  if (mode === 'edit') return <ReduceMode {...frame} exit={exit} />;
  if (mode === 'close') return <CloseMode {...frame} exit={exit} />;
  return <ManageFrame {...frame} />;
}
