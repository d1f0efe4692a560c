import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { AddFundsSheet } from '@/funds/deposit/entry/AddFundsSheet';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { AssetsPage } from './AssetsPage';
import { useFundWish } from './useFundWish';

/** The assets tab. */
export function QelAssets() {
  const [isAddingFunds, setIsAddingFunds] = useState(false);
  const addFunds = () => setIsAddingFunds(true);
  useFundWish(addFunds);
  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <AssetsPage onDeposit={addFunds} />
      </ScreenHoldProvider>
      <AddFundsSheet open={isAddingFunds} onClose={() => setIsAddingFunds(false)} />
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: qel.bg } });
