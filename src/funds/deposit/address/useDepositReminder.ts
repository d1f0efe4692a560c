import { useEffect, useState } from 'react';
import { confirmDepositReminder, hasSeenDepositReminder } from './depositReminder';

/** Due on the first visit, and on each one after it until it was confirmed. */
export function useDepositReminder(): { isDue: boolean; confirm: () => void } {
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    let isOpen = true;
    void hasSeenDepositReminder().then((hasSeen) => {
      if (isOpen) setIsDue(!hasSeen);
    });
    return () => {
      isOpen = false;
    };
  }, []);

  function confirm() {
    confirmDepositReminder();
    setIsDue(false);
  }
  return { isDue, confirm };
}
