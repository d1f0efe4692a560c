import { Screen } from '@/ui/frame/Screen';
import { Text } from '@/ui/Text';

/** Stands at the address of a screen that is not built yet. */
export function screenToCome(name: string) {
  return function ScreenToCome() {
    return (
      <Screen>
        <Text variant="title" role="heading">
          {name}
        </Text>
      </Screen>
    );
  };
}
