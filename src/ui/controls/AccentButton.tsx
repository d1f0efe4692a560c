import { qel } from '../tokens';
import { KitButton, type KitButtonProps } from './KitButton';

export function AccentButton(props: KitButtonProps) {
  return <KitButton {...props} fill={qel.accent} color={qel.onAccent} weight="semi" />;
}
