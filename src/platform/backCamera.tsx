import { Camera, CameraView } from 'expo-camera';
import type { CodeCamera, CodeCameraViewProps } from './codeCamera.types';

const ONLY_QR_CODES = { barcodeTypes: ['qr' as const] };

function BackCameraView({ onCode, onFailure, style }: CodeCameraViewProps) {
  return (
    <CameraView
      facing="back"
      barcodeScannerSettings={ONLY_QR_CODES}
      onBarcodeScanned={({ data }) => onCode(data)}
      onMountError={onFailure}
      style={style}
    />
  );
}

export const backCamera: CodeCamera = {
  async allow() {
    const { granted } = await Camera.requestCameraPermissionsAsync();
    return granted ? 'granted' : 'denied';
  },
  View: BackCameraView,
};
