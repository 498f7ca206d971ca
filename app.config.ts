import type { ExpoConfig } from 'expo/config';
import { withAndroidManifest } from 'expo/config-plugins';

import { checkSettings, settings } from './core/settings.ts';

checkSettings();

/** Android refuses plain http unless told otherwise; only a build for one's own network needs it. */
const allowPlainHttp = (config: ExpoConfig) =>
  withAndroidManifest(config, (mod) => {
    const application = mod.modResults.manifest.application?.[0];
    if (application) application.$['android:usesCleartextTraffic'] = 'true';
    return mod;
  });

const apiOrigin = settings.siteEnv.trim() === 'dev' ? settings.devApiOrigin : settings.prodApiOrigin;
const isEncrypted = [apiOrigin, settings.fileOrigin || apiOrigin].every((origin) => origin.startsWith('https:'));

const config: ExpoConfig = {
  name: 'Talvo电竞',
  slug: 'talvo',
  scheme: 'talvo',
  version: '1.0.0',
  orientation: 'portrait',
  icon: './assets/icon.png',
  userInterfaceStyle: 'automatic',
  android: {
    package: 'cn.talvo.app',
    versionCode: 1,
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: '#7828F5' },
    // Each is asked for by the feature that needs it, never at the start.
    permissions: ['REQUEST_INSTALL_PACKAGES', 'POST_NOTIFICATIONS', 'CAMERA', 'RECORD_AUDIO'],
    // Brought by packages for things the app never does.
    blockedPermissions: ['READ_MEDIA_VISUAL_USER_SELECTED', 'SYSTEM_ALERT_WINDOW'].map(
      (name) => `android.permission.${name}`,
    ),
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png', lang: 'zh-CN' },
  plugins: [
    ['expo-router', { asyncRoutes: { web: true, default: false }, sitemap: false }],
    ['expo-splash-screen', { image: './assets/splash.png', imageWidth: 200, backgroundColor: '#05040C' }],
    'expo-secure-store',
    ['expo-audio', { enableBackgroundPlayback: false }],
    ['expo-camera', { recordAudioAndroid: false }],
    'expo-image-picker',
    ['expo-media-library', { granularPermissions: [] }],
  ],
  experiments: { typedRoutes: true, chunking: { mode: 'granular' } },
};

export default isEncrypted ? config : allowPlainHttp(config);
