import type { LoadCodeCamera } from './codeCamera.types';

/** Not every browser reads codes itself. What does it for them would else come from a public host. */
export const loadCodeCamera: LoadCodeCamera = async () => {
  const [{ backCamera }, { default: reader }, { prepareZXingModule }] = await Promise.all([
    import('./backCamera'),
    import('zxing-wasm/reader/zxing_reader.wasm'),
    import('barcode-detector'),
  ]);
  prepareZXingModule({ overrides: { locateFile: () => reader } });
  return backCamera;
};
