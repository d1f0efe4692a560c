import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { AlertText } from '../AlertText';
import { textLineHeight } from '../textSize';

interface WithProblemProps {
  problem: UserError | undefined;
  /** Stands there while nothing is wrong. */
  note?: ReactNode;
  children: ReactNode;
}

/**
 * A box with the line under it that says why it is red. The line has its place: what stands below
 * does not move under the thumb. For columns with a gap of 8.
 */
export function WithProblem({ problem, note, children }: WithProblemProps) {
  return (
    <View>
      {children}
      <View style={styles.place}>{problem ? <ProblemLine problem={problem} /> : note}</View>
    </View>
  );
}

interface ProblemLineProps {
  /** As a text, it is in the user's language already. */
  problem: UserError | string | false | null | undefined;
}

/** Under a box: why it is red. */
export function ProblemLine({ problem }: ProblemLineProps) {
  const { t } = useTranslation('qel');
  if (!problem) return null;
  return (
    <AlertText size={11}>
      {typeof problem === 'string' ? problem : userMessage(problem, t)}
    </AlertText>
  );
}

const styles = StyleSheet.create({ place: { minHeight: textLineHeight(11), marginBottom: -8 } });
