import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';
import { QText, type QTextProps } from './QText';
import { qel } from './tokens';

interface AlertTextProps extends QTextProps {
  children: string;
}

/**
 * Why something was not done, or can't be. Screen readers say it as it comes: in a browser by its
 * role, which on Android is a word that only those hear who find the text.
 */
export function AlertText({ children, ...text }: AlertTextProps) {
  useEffect(() => AccessibilityInfo.announceForAccessibility(children), [children]);
  return (
    <QText color={qel.down} {...text} role="alert">
      {children}
    </QText>
  );
}
