import { useEffect, useLayoutEffect, useMemo, useState, type ReactNode } from 'react';
import { useStore } from 'zustand';
import { setAuthTokenProvider } from '@/core/backend/authToken';
import { AuthContext, type AuthContextValue } from '../authContext';
import { authSessionOf } from '../login/authSession';
import { useLoginAdapter } from '../login/loginAdapter';
import { createWalletSigner } from '../wallet/walletSigner';
import { createAuthBridge } from './authBridge';

/** Gives the app its session, as the login service has it. */
export function PrivyAuthBridge({ children }: { children: ReactNode }) {
  const login = useLoginAdapter();
  const [bridge] = useState(createAuthBridge);
  const state = useStore(bridge.state);
  const session = authSessionOf(login, state);
  const { isReady, hasUser, subject, externalWallet, embeddedWallet, walletAddress } = session;
  const hasServiceUser = login.user !== null;

  // Identity is behaviour: whoever holds a signer takes another one for another wallet.
  const signer = useMemo(
    () =>
      createWalletSigner({ subject, embeddedWallet, externalWallet, walletAddress }, bridge.live),
    [bridge, subject, embeddedWallet, externalWallet, walletAddress],
  );
  const { signMessage, signTypedData } = signer;
  const isLinkWanted = isReady && !!walletAddress && !session.isLinked;

  useLayoutEffect(() => bridge.attach(login, session));

  // One effect for each thing that may change, all in this component: React then runs what ends
  // the old state first, and the rest in the order in which it stands here. The service hands out
  // new objects all the time, so each effect hangs on content.
  useEffect(() => bridge.onServiceStart(login.ready), [bridge, login.ready]);
  useEffect(() => bridge.onServiceUser(isReady, hasServiceUser), [bridge, isReady, hasServiceUser]);
  useEffect(() => bridge.onSubject(isReady, subject), [bridge, isReady, subject]);
  useEffect(
    () => bridge.onWallet(isReady, subject, embeddedWallet),
    [bridge, isReady, subject, embeddedWallet],
  );
  useEffect(() => setAuthTokenProvider(bridge.accessToken), [bridge]);
  useEffect(() => bridge.onTokenWanted(subject), [bridge, subject]);
  useEffect(() => bridge.onUser(hasUser), [bridge, hasUser]);
  useEffect(
    () =>
      isReady && subject ? bridge.onSigner({ subject, embeddedWallet, externalWallet }) : undefined,
    [bridge, isReady, subject, embeddedWallet, externalWallet],
  );
  useEffect(() => bridge.onOtherLink, [bridge, subject, walletAddress]);
  useEffect(
    () => bridge.onLinkWanted(isLinkWanted, signMessage),
    [bridge, isLinkWanted, signMessage],
  );

  const isShown = session.status !== 'loading';
  const email = isShown ? session.email : undefined;
  const shownSubject = isShown ? subject : undefined;
  const shownWallet = isShown ? walletAddress : undefined;
  const walletLinked = isShown && session.isLinked;
  const value = useMemo(
    (): AuthContextValue => ({
      status: session.status,
      mode: 'privy',
      email,
      subject: shownSubject,
      walletAddress: shownWallet,
      walletLinked,
      error: state.error ?? undefined,
      ...bridge.operations,
      signTypedData,
      signMessage,
    }),
    [
      bridge,
      session.status,
      email,
      shownSubject,
      shownWallet,
      walletLinked,
      state.error,
      signTypedData,
      signMessage,
    ],
  );

  return <AuthContext value={value}>{children}</AuthContext>;
}
