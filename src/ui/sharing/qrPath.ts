import { create } from 'qrcode';

export interface QrPath {
  /** One outline around all dark squares, each one unit wide. */
  path: string;
  /** How many squares there are on a side. */
  size: number;
}

export function qrPath(text: string): QrPath {
  const { data, size } = create(text, { errorCorrectionLevel: 'M' }).modules;
  let path = '';
  for (let at = 0; at < data.length;) {
    const [x, y] = [at % size, Math.floor(at / size)];
    let width = 0;
    while (x + width < size && data[at + width]) width += 1;
    if (width > 0) path += `M${x} ${y}h${width}v1h-${width}z`;
    at += width || 1;
  }
  return { path, size };
}
