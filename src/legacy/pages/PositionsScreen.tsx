import { useHomePositions } from '@/positions/previews/useHomePositions';
import { Button } from '@/ui/controls/Button';
import { ScreenScroll } from '@/ui/frame/ScreenScroll';
import { Text } from '@/ui/Text';
import { useTicket } from '../opening/useTicket';

/** The older list of open positions. */
export function PositionsScreen() {
  const { positions } = useHomePositions();
  const { openManage } = useTicket();
  return (
    <ScreenScroll>
      <Text variant="title" role="heading">
        Positions
      </Text>
      {positions.map(({ id, symbol, side }) => (
        <Button
          key={id}
          variant="secondary"
          title={`${symbol} ${side}`}
          onPress={() => openManage(id)}
        />
      ))}
    </ScreenScroll>
  );
}
