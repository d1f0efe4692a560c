import { useIsAuthenticated } from '@/auth/authContext';
import { fmtNum, fmtSignedUsd, fmtUsdAuto } from '@/lib/numberFormat';
import { PREVIEW } from '@/settings/auth';
import { Button } from '@/ui/controls/Button';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { UntilRead } from '../../kit/UntilRead';
import { COPY_TO_COME } from '../../leaders/copies/canCopy';
import { useCopies } from '../../leaders/copies/useCopies';
import { CopyCard } from './CopyCard';
import { DetailScreen } from './DetailScreen';

/** Whom the user copies, and what that has brought. */
export function CopiesScreen() {
  const copies = useCopies(useIsAuthenticated());
  const { relationships, totalPnlUsd, totalAllocatedUsd } = copies;
  const count = relationships.length;
  const counted = `${fmtNum(count, 0)} ${count === 1 ? 'copy' : 'copies'}`;
  const allocated =
    totalAllocatedUsd === undefined ? '' : ` · ${fmtUsdAuto(totalAllocatedUsd)} allocated`;
  return (
    <DetailScreen
      title="My Copies"
      hero={{
        caption: 'TOTAL COPY P&L',
        figure: fmtSignedUsd(totalPnlUsd),
        color: pnlColor(totalPnlUsd),
        line: count > 0 ? counted + allocated : 'your profit from copying other traders',
      }}
      isSample={copies.source === 'fixture'}
    >
      <UntilRead read={copies}>
        {count > 0 ? (
          <>
            <Text variant="caption">ACTIVE COPIES · {count}</Text>
            {relationships.map((copy) => (
              <CopyCard key={copy.wallet} copy={copy} />
            ))}
          </>
        ) : (
          <>
            <Text color={colors.text.secondary}>{NOBODY}</Text>
            <Button
              variant="secondary"
              title="Browse traders"
              onPress={() => pushGuarded('/traders')}
            />
          </>
        )}
      </UntilRead>
    </DetailScreen>
  );
}

const HOW_TO =
  "Open a trader's profile and tap Copy to allocate capital — every future trade mirrors to you.";
const NOBODY = `You're not copying anyone yet. ${PREVIEW ? HOW_TO : COPY_TO_COME}`;
