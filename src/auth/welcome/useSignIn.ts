/*
 * Holds the state of the sign-in and the actions that the steps call: sending a code by e-mail,
 * verifying it, or opening a provider's window. Each request goes through run, which marks it as
 * in flight, shows what is busy and clears both when it ends. The actions check that mark first,
 * so one request at a time is under way. Failures become a message for the form or for the social
 * buttons, and a refused code or provider login is also reported.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { reportDiag } from '@/core/reports/reports';
import { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { authConfig } from '@/settings/auth';
import { loadFailureKind } from '@/ui/loading/loadFailure';
import { useAuth, type OAuthProviderName } from '../authContext';
import { useResendCooldown } from './useResendCooldown';

export const CODE_LENGTH = 6;
const REASON_LENGTH = 160;

/** What this build offers beside the code by e-mail. */
const OAUTH_PROVIDERS: OAuthProviderName[] = ['google'];
/**
 * A provider must be listed above, enabled as a whole and enabled by name. If none is left, the
 * e-mail form is open from the start.
 */
export const offeredProviders = OAUTH_PROVIDERS.filter(
  (name) => authConfig.oauthEnabled && authConfig.oauthProviders[name],
);

/** How the login service words a sign-in window that its user has closed. */
const CANCELLED = /cancel|dismiss|abort|closed/i;

/** The two ways in, one at a time. A success needs no step here: the session leads on. */
export function useSignIn() {
  const { t } = useTranslation('qel');
  const { beginEmailLogin, completeEmailLogin, loginWithOAuth } = useAuth();

  const [step, setStep] = useState<'email' | 'code'>('email');
  const [emailForm, setEmailForm] = useState<'closed' | 'open' | 'focused'>(
    offeredProviders.length > 0 ? 'closed' : 'open',
  );
  const [email, setEmail] = useState('');
  const [code, setCode] = useState('');
  /** What is under way; the name of a provider while its window is open. */
  const [busy, setBusy] = useState<
    'sending' | 'resending' | 'verifying' | OAuthProviderName | null
  >(null);
  const [formError, setFormError] = useState('');
  const [socialError, setSocialError] = useState('');
  const cooldown = useResendCooldown(step === 'code');

  /** Set at once: what a screen shows comes too late for a second tap. */
  const isInFlight = useRef(false);
  // The last whole code that was sent for verification, or empty. A ref, so that a second call
  // before the next render already sees it.
  const lastSubmitted = useRef('');

  // Does not check isInFlight itself: the caller must do so before. The work handles its own
  // errors, as run frees the lock on a failure but lets the error through.
  async function run(what: NonNullable<typeof busy>, work: () => Promise<void>) {
    isInFlight.current = true;
    setBusy(what);
    setFormError('');
    try {
      await work();
    } finally {
      isInFlight.current = false;
      setBusy(null);
    }
  }

  async function sendCode(what: 'sending' | 'resending') {
    await run(what, async () => {
      try {
        await beginEmailLogin(email);
      } catch (error) {
        return setFormError(
          error instanceof UserError ? userMessage(error, t) : t('auth.couldNotSendCode'),
        );
      }
      // Reached only when the code was sent. After a failed resend, the digits typed so far and
      // the step stay as they were.
      cooldown.start();
      clearCode();
      setStep('code');
    });
  }

  function clearCode() {
    setCode('');
    lastSubmitted.current = '';
  }

  return {
    step,
    email,
    setEmail,
    code,
    busy,
    formError,
    socialError,
    emailForm,
    resendWait: cooldown.left,

    openEmailForm() {
      setSocialError('');
      setEmailForm('focused');
    },

    async submitEmail() {
      if (isInFlight.current) return;
      setSocialError('');
      // Asks for no more than an @: "a@b" passes, "anna" does not. It returns before run, so
      // nothing turns busy.
      if (!email.includes('@')) return setFormError(t('auth.enterValidEmail'));
      await sendCode('sending');
    },

    async resendCode() {
      if (!isInFlight.current && cooldown.left === 0) await sendCode('resending');
    },

    async enterCode(typed: string) {
      if (isInFlight.current) return;
      const digits = typed.replace(/\D/g, '').slice(0, CODE_LENGTH);
      setCode(digits);
      // An autofilled code may arrive twice.
      if (digits === lastSubmitted.current) return;
      // An incomplete entry empties the memory, so the same six digits may be submitted again
      // after one was deleted. It is set before the request starts, which stops a repeated entry.
      lastSubmitted.current = digits.length === CODE_LENGTH ? digits : '';
      if (!lastSubmitted.current) return;
      await run('verifying', async () => {
        try {
          await completeEmailLogin(digits);
        } catch (error) {
          reportSignInFailure('email', error);
          setFormError(t('auth.couldNotSignIn'));
          clearCode();
        }
      });
    },

    backToEmail() {
      // Leaving is refused during a request, whose answer would otherwise land on the wrong step.
      if (isInFlight.current) return;
      setStep('email');
      setEmailForm('focused');
      setFormError('');
      clearCode();
    },

    async signInWith(provider: OAuthProviderName) {
      if (isInFlight.current) return;
      setSocialError('');
      await run(provider, async () => {
        try {
          await loginWithOAuth(provider);
        } catch (error) {
          // A phone's network says "connection abort" and "connection closed" too.
          const isNetwork = loadFailureKind(error).kind === 'network';
          // A closed window is the user's own choice and ends in silence. The network check has to
          // come first, because such failures can match the same words.
          if (!isNetwork && CANCELLED.test(messageOf(error))) return;
          reportSignInFailure(provider, error);
          setSocialError(t('auth.couldNotSignIn'));
        }
      });
    },
  };
}

export type SignIn = ReturnType<typeof useSignIn>;

function reportSignInFailure(via: string, error: unknown) {
  // White space is squeezed before the cut, so the 160 characters are not spent on line breaks.
  const reason = messageOf(error).replace(/\s+/g, ' ').trim().slice(0, REASON_LENGTH);
  reportDiag('signin_failed', { via, reason });
}

/**
 * Something thrown that is not an Error gives an empty message: it never looks cancelled and is
 * reported without a reason.
 */
const messageOf = (error: unknown): string => (error instanceof Error ? error.message : '');
