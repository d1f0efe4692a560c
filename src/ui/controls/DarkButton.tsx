import { KitButton, type KitButtonProps } from './KitButton';
import { qel } from '../tokens';

export function DarkButton(props: KitButtonProps) {
  return <KitButton {...props} fill={qel.input} color={qel.text} weight="med" />;
}
