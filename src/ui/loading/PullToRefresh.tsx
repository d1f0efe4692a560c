import { RefreshControl, type RefreshControlProps } from 'react-native';
import { qel } from '../tokens';

/** For the `refreshControl` of a scroll view, which hands over its own content and style. */
export const PullToRefresh = (control: RefreshControlProps) => (
  // Android turns a wheel on a white disc, unless told otherwise.
  <RefreshControl colors={[qel.text]} progressBackgroundColor={qel.input} {...control} />
);
