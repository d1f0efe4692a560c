import { qel } from '../tokens';
import { KitButton, type KitButtonProps } from './KitButton';

export function DarkButton(props: KitButtonProps) {
  return <KitButton {...props} fill={qel.input} color={qel.text} weight="med" />;
}
