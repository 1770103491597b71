/*
 * Tells Capacitor how to wrap the web client built into `dist/client` as a native app. Splash
 * times are milliseconds: three seconds on show, then 0.3 seconds of fading.
 */
import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'in.mobilekordin.fleet',
  appName: 'Kordin-Taleso',
  webDir: 'dist/client',
  ios: { scrollEnabled: false },
  plugins: {
    SplashScreen: {
      launchShowDuration: 3000,
      launchFadeOutDuration: 300,
      androidSplashResourceName: 'screen',
      androidScaleType: 'CENTER_CROP',
    },
    // The client is light, and draws below the bars itself.
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
  },
};

export default config;
