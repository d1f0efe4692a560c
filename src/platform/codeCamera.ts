import type { LoadCodeCamera } from './codeCamera.types';

export const loadCodeCamera: LoadCodeCamera = async () => (await import('./backCamera')).backCamera;
