import { useEffect, useEffectEvent } from 'react';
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
  const announce = useEffectEvent(() => AccessibilityInfo.announceForAccessibility(children));
  // A least amount, for example, moves with the price: that is no news.
  const words = children.replace(/[\d.,]/g, '');
  useEffect(() => announce(), [words]);
  return (
    <QText color={qel.down} {...text} role="alert">
      {children}
    </QText>
  );
}
