import { useEffect, useState } from 'react';
import { loadCodeCamera } from '@/platform/codeCamera';
import type { CodeCamera } from '@/platform/codeCamera.types';

interface CameraState {
  status: 'checking' | 'granted' | 'denied' | 'unavailable';
  View: CodeCamera['View'] | null;
}

/** Asks for the camera each time: what was allowed in the settings meanwhile counts. */
export function useCodeCamera() {
  const [state, setState] = useState<CameraState>({ status: 'checking', View: null });
  const fail = () => setState({ status: 'unavailable', View: null });
  useEffect(() => {
    let isShown = true;
    const open = async (): Promise<CameraState> => {
      const camera = await loadCodeCamera();
      return { status: await camera.allow(), View: camera.View };
    };
    open()
      .catch((): CameraState => ({ status: 'unavailable', View: null }))
      .then((next) => {
        if (isShown) setState(next);
      });
    return () => {
      isShown = false;
    };
  }, []);
  return { ...state, fail };
}
