import { expect, test } from 'vitest';
import { splitAddressForHighlight } from './addressEnds';

test.each([
  [`0x1234${'a'.repeat(30)}567890`, '0x1234', 'a'.repeat(30), '567890'],
  ['0X1234b567890', '0X1234', 'b', '567890'],
  ['1234b567890', '1234', 'b', '567890'],
  ['0x1234567890', '0x1234567890', '', ''],
  ['', '', '', ''],
])('%s stands out at its ends', (address, head, mid, tail) => {
  expect(splitAddressForHighlight(address)).toEqual({ head, mid, tail });
});
