import type { ExpoConfig } from 'expo/config';
import { withMainApplication } from 'expo/config-plugins';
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

const ON_CREATE = 'super.onCreate()\n';

/**
 * Dark before the first window: `userInterfaceStyle` comes after the phone's navigation bar has got
 * its colours, and a phone in its light mode would draw dark buttons on the dark app.
 */
const SET_DARK = `
    androidx.appcompat.app.AppCompatDelegate.setDefaultNightMode(
      androidx.appcompat.app.AppCompatDelegate.MODE_NIGHT_YES
    )`;

/**
 * The phone's network library sends five requests at a time to one host, and lets the rest wait:
 * an order would stand in line behind reads that hang. And it keeps a connection that has died in a
 * tunnel until the system gives it up, minutes later, unless it asks for a sign of life.
 */
const SET_NETWORK = `
    com.facebook.react.modules.network.OkHttpClientProvider.run {
      val client by lazy {
        createClientBuilder(this@MainApplication)
          .dispatcher(okhttp3.Dispatcher().apply { maxRequestsPerHost = maxRequests })
          .pingInterval(10, java.util.concurrent.TimeUnit.SECONDS)
          .build()
      }
      setOkHttpClientFactory {
        client.newBuilder()
          .cookieJar(com.facebook.react.modules.network.ReactCookieJarContainer())
          .build()
      }
    }`;

/**
 * A swipe that begins at the edge of the screen is the phone's way back, but where a view keeps it:
 * the sliders, whose thumb begins there.
 */
const KEEP_EDGE_SWIPES = `
    if (android.os.Build.VERSION.SDK_INT >= 29) {
      com.facebook.react.uimanager.util.ReactFindViewUtil.addViewsListener(
        { found, _ ->
          found.addOnLayoutChangeListener { view, _, _, _, _, _, _, _, _ ->
            view.systemGestureExclusionRects =
              listOf(android.graphics.Rect(0, 0, view.width, view.height))
          }
        },
        setOf("keeps-edge-swipes")
      )
    }`;

export default withMainApplication(config, (file) => {
  const { contents } = file.modResults;
  if (!contents.includes(ON_CREATE)) throw new Error('MainApplication has another form now.');
  const start = [ON_CREATE.trimEnd(), SET_DARK, SET_NETWORK, KEEP_EDGE_SWIPES, '\n'].join('\n');
  file.modResults.contents = contents.replace(ON_CREATE, start);
  return file;
});
