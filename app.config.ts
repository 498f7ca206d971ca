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

const origins = [settings.prodApiOrigin, settings.devApiOrigin, settings.fileOrigin];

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
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png', lang: 'zh-CN' },
  plugins: [
    ['expo-router', { asyncRoutes: { web: true, default: false }, sitemap: false }],
    ['expo-splash-screen', { image: './assets/splash.png', imageWidth: 200, backgroundColor: '#05040C' }],
    'expo-secure-store',
    'expo-audio',
    'expo-image-picker',
    ['expo-media-library', { granularPermissions: [] }],
  ],
  experiments: { typedRoutes: true },
};

export default origins.some((origin) => origin.startsWith('http:')) ? allowPlainHttp(config) : config;
