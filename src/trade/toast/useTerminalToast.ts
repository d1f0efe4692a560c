import { useEffect, useRef, useState } from 'react';
import { sessionWatch } from '@/core/intentSession';
import { isSheetInFront } from '@/ui/openSheets';
import { useStableCallback } from '@/ui/useStableCallback';
import { useScreenFocusGate } from '@/venue/screen/useScreenFocusGate';
import { createTerminalToast, type Say, type TerminalToastSource } from './createTerminalToast';
import { createTapToast } from './tapToast';

/** What comes of a tap is also read by those who have left the terminal since. */
export function useTerminalToast(): TerminalToastSource {
  const gate = useScreenFocusGate();
  const [toast] = useState(createTerminalToast);
  const [elsewhere] = useState(createTapToast);
  const [isSameUser] = useState(sessionWatch);
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
      toast.end();
    };
  }, [toast]);

  const say = useStableCallback<Parameters<Say>, void>((kind, text, about) => {
    // Beneath a sheet, or the app's toast, nobody would read it.
    const isCovered =
      (kind !== 'ok' && isSheetInFront()) || (about !== undefined && elsewhere.isShown());
    if (gate.current && !isGone.current && !isCovered) toast.say(kind, text, about);
    else if (isSameUser()) elsewhere.tell(text, about);
  });
  return { ...toast, say };
}
