import type { ExpoConfig } from 'expo/config';
import { relative } from 'node:path';

const BACKGROUND = '#181A20';

/** Of the native project alone: the finished app does not read them. */
const GOOGLE_SERVICES_FILE = process.env.GOOGLE_SERVICES_FILE;
const UPDATES_URL = process.env.UPDATES_URL;
const UPDATES_CERTIFICATE = process.env.UPDATES_CERTIFICATE;

/**
 * New code over the air needs both: without a certificate the phone would run whatever answers at the
 * address.
 */
const updates: ExpoConfig['updates'] =
  UPDATES_URL && UPDATES_CERTIFICATE
    ? {
        url: UPDATES_URL,
        // Expo looks for it from here, also where the path begins at the root.
        codeSigningCertificate: relative('.', UPDATES_CERTIFICATE),
        codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
      }
    : { enabled: false };

/** On the phone the name of the file is the name of the font. */
const FONTS = [
  'ibm-plex-mono/400Regular/IBMPlexMono_400Regular',
  'ibm-plex-mono/600SemiBold/IBMPlexMono_600SemiBold',
  'inter/400Regular/Inter_400Regular',
  'inter/500Medium/Inter_500Medium',
  'inter/600SemiBold/Inter_600SemiBold',
  'space-grotesk/600SemiBold/SpaceGrotesk_600SemiBold',
  'space-grotesk/700Bold/SpaceGrotesk_700Bold',
].map((name) => `./node_modules/@expo-google-fonts/${name}.ttf`);

const config: ExpoConfig = {
  name: 'Vorlo',
  slug: 'vorlo',
  version: '0.1.0',
  scheme: 'vorlo',
  orientation: 'portrait',
  userInterfaceStyle: 'dark',
  backgroundColor: BACKGROUND,
  platforms: ['android', 'web'],
  icon: './assets/icon.png',
  android: {
    package: 'app.vorlo',
    // Records of orders hold addresses and signatures, and must not wake up on another phone.
    allowBackup: false,
    versionCode: 1,
    googleServicesFile: GOOGLE_SERVICES_FILE || undefined,
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: BACKGROUND },
    permissions: [
      'android.permission.INTERNET',
      'android.permission.CAMERA',
      'android.permission.POST_NOTIFICATIONS',
      'android.permission.USE_BIOMETRIC',
      'android.permission.VIBRATE',
    ],
    blockedPermissions: [
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.READ_MEDIA_AUDIO',
      'android.permission.READ_MEDIA_VIDEO',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
      'android.permission.ACCESS_MEDIA_LOCATION',
    ],
  },
  // New code never reaches a build whose native part is another one.
  runtimeVersion: { policy: 'fingerprint' },
  updates,
  web: { output: 'single', bundler: 'metro', favicon: './assets/icon.png' },
  plugins: [
    ['expo-router', { sitemap: false, asyncRoutes: { web: true, default: false } }],
    [
      'expo-splash-screen',
      { image: './assets/splash.png', imageWidth: 160, backgroundColor: BACKGROUND },
    ],
    ['expo-localization', { supportsRTL: false }],
    ['expo-camera', { recordAudioAndroid: false }],
    ['expo-media-library', { isAccessMediaLocationEnabled: false, granularPermissions: [] }],
    'expo-local-authentication',
    'expo-secure-store',
    // The phone draws its shape alone, in white: the app's icon would be a square.
    ['expo-notifications', { icon: './assets/splash.png' }],
    ['expo-font', { fonts: FONTS }],
    'expo-web-browser',
  ],
  experiments: { reactCompiler: true },
};

export default config;
