import { AccessibilityInfo } from 'react-native';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { AlertText } from './AlertText';

test('a refusal is said once, however often its figure moves', async () => {
  const said = vi.spyOn(AccessibilityInfo, 'announceForAccessibility');
  const { rerender } = await render(<AlertText>At least 9.98 USDC.</AlertText>);
  await rerender(<AlertText>At least 10 USDC.</AlertText>);
  expect(said.mock.calls).toEqual([['At least 9.98 USDC.']]);
  await rerender(<AlertText>At most 10 USDC.</AlertText>);
  expect(said).toHaveBeenLastCalledWith('At most 10 USDC.');
});
