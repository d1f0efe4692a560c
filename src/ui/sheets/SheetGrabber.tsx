import { StyleSheet, View } from 'react-native';
import { qel } from '../tokens';

/** The handle at the top of a sheet. It takes 32 points of the height. */
export const SheetGrabber = () => <View style={styles.grabber} />;

const styles = StyleSheet.create({
  grabber: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 16,
    marginBottom: 12,
    borderRadius: 2,
    backgroundColor: qel.input,
  },
});
