import { KitButton, type KitButtonProps } from './KitButton';
import { qel } from '../tokens';

export function AccentButton(props: KitButtonProps) {
  return <KitButton {...props} fill={qel.accent} color={qel.onAccent} weight="semi" />;
}
