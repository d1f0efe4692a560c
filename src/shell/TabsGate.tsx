import { Redirect } from 'expo-router';
import { useEffect, useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { forgetPageToReopen, pageToReopen } from './crash/pageToReopen';
import { HomeRedirect } from './HomeRedirect';
import { SignedInPlaceholder } from './SignedInPlaceholder';

/** Stands at "/" and decides where a person goes; it draws no page of its own. */
export function TabsGate() {
  const { status, email, walletAddress } = useAuth();
  const [reopened] = useState(pageToReopen);
  useEffect(forgetPageToReopen, []);

  if (reopened) return <Redirect href={reopened} />;
  if (status !== 'authenticated') return <Redirect href="/welcome" />;
  if (email || walletAddress) return <HomeRedirect />;
  return <SignedInPlaceholder />;
}
