import { Suspense, useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { noteOpenSheet } from '@/ui/openSheets';

/** What every older sheet gets, beside what it is about. */
export interface OlderSheetProps {
  open: boolean;
  onClose: () => void;
}

interface LateSheetProps<About> {
  /** Null: the sheet is shut. */
  about: About | null;
  onClose: () => void;
  /** Called from the first opening on. A sheet that slides out still gets what it was about. */
  children: (about: About, sheet: OlderSheetProps) => ReactNode;
}

/** A place above all pages for a sheet whose code is loaded when it first opens. */
export function LateSheet<About>(props: LateSheetProps<About>) {
  // Nothing that was typed into it is left for the next user.
  const { subject } = useAuth();
  return <SheetOfSession key={subject} {...props} />;
}

function SheetOfSession<About>({ about, onClose, children }: LateSheetProps<About>) {
  const [last, setLast] = useState(about);
  if (about !== null && about !== last) setLast(() => about);

  const open = about !== null;
  // A page that opens would lie beneath it.
  useEffect(() => (open ? noteOpenSheet(onClose) : undefined), [open, onClose]);

  const shown = about ?? last;
  if (shown === null) return null;
  return (
    <View style={styles.place}>
      <Suspense>{children(shown, { open, onClose })}</Suspense>
    </View>
  );
}

// A sheet lies high within its place. This one is no higher than what comes after it: the toast.
const styles = StyleSheet.create({
  place: { position: 'absolute', inset: 0, pointerEvents: 'box-none' },
});
