import { Redirect, Slot } from 'expo-router';
import { useEffect, useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { SHOWS_OLDER } from '@/settings/olderScreens';
import { forgetPageToReopen, pageToReopen } from './crash/pageToReopen';
import { HomeRedirect } from './HomeRedirect';
import { SignedInPlaceholder } from './SignedInPlaceholder';

/**
 * Stands at "/" and decides where a person goes. It draws no page, unless the sandbox was asked for
 * the older ones below it.
 */
export function TabsGate() {
  const { status, email, walletAddress } = useAuth();
  const [reopened] = useState(pageToReopen);
  useEffect(forgetPageToReopen, []);

  if (reopened) return <Redirect href={reopened} />;
  if (status !== 'authenticated') return <Redirect href="/welcome" />;
  if (!email && !walletAddress) return <SignedInPlaceholder />;
  return SHOWS_OLDER ? <Slot /> : <HomeRedirect />;
}
