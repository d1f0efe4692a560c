import { useEffect, useRef, useState } from 'react';
import { sessionWatch } from '@/core/intentSession';
import { isSheetOpen } from '@/ui/openSheets';
import { useStableCallback } from '@/ui/useStableCallback';
import { useScreenFocusGate } from '@/venue/screen/useScreenFocusGate';
import { createTerminalToast, type Say, type TerminalToastSource } from './createTerminalToast';
import { createTapToast } from './tapToast';

/** What comes of a tap is also read by those who have left the terminal since. */
export function useTerminalToast(): TerminalToastSource {
  const gate = useScreenFocusGate();
  const [toast] = useState(createTerminalToast);
  const [tellElsewhere] = useState(createTapToast);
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
    // Beneath a sheet nobody would read it.
    const isCovered = kind !== 'ok' && isSheetOpen();
    if (gate.current && !isGone.current && !isCovered) toast.say(kind, text);
    else if (isSameUser()) tellElsewhere(text, about);
  });
  return { ...toast, say };
}
