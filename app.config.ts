import 'tsx/cjs';
import type { ExpoConfig } from 'expo/config';
import { ProductionProfileData, productionProfile, releaseProfile } from './src/session/release';

const { displayName, versionName, versionCode, productionPackageId, productionScheme, brandAssets } =
  ProductionProfileData.roles.business;

const config: ExpoConfig = {
  name: displayName,
  slug: productionScheme,
  scheme: productionScheme,
  version: versionName,
  orientation: 'portrait',
  icon: brandAssets.icon,
  platforms: ['android', 'web'],
  android: {
    package: productionPackageId,
    versionCode,
    // What the app keeps belongs to this installation: a copy of it elsewhere could send a write again.
    allowBackup: false,
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW', 'android.permission.VIBRATE'],
    adaptiveIcon: {
      foregroundImage: brandAssets.adaptiveForeground,
      backgroundImage: brandAssets.adaptiveBackground,
      monochromeImage: brandAssets.monochrome,
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: brandAssets.icon, backgroundColor: '#FAF9F5' },
  plugins: [
    'expo-secure-store',
    'expo-font',
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-build-properties', { android: { buildArchs: ProductionProfileData.productionArchitectures } }],
  ],
  experiments: { reactCompiler: true },
  extra: {
    tolvarProductionProfile: productionProfile('business'),
    releaseProfile: releaseProfile('business'),
  },
};

export default config;
