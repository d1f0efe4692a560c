import { View, type StyleProp, type ViewStyle } from 'react-native';
import { SkelBlock } from './SkelBlock';
import { SkelRow, type SkelRowProps } from './SkelRow';
import { SkelText } from './SkelText';

export interface SkelListProps extends SkelRowProps {
  count: number;
  style?: StyleProp<ViewStyle>;
}

function SkelList({ count, style, testID, ...row }: SkelListProps) {
  const length = Math.max(0, Math.floor(count));
  return (
    <View aria-hidden testID={testID} style={style}>
      {Array.from({ length }, (_, index) => (
        <SkelRow key={index} {...row} />
      ))}
    </View>
  );
}

/**
 * Flat shapes in the form of the content to come. One light crosses all that are on screen.
 * Screen readers hear "Loading" from the slot that holds them.
 */
export const Skel = { Text: SkelText, Block: SkelBlock, Row: SkelRow, List: SkelList };
