import 'tsx/cjs';
import type { ExpoConfig } from 'expo/config';
import { AndroidConfig, type ConfigPlugin, withAndroidStyles } from 'expo/config-plugins';
import { ProductionProfileData, productionProfile, releaseProfile } from './src/session/release';

const { displayName, versionName, versionCode, productionPackageId, productionScheme, brandAssets } =
  ProductionProfileData.roles.business;

const canvas = '#FAF9F5';

/** Until the first screen is there, the phone shows the canvas: the template has a sample picture in its place. */
const withoutSampleSplash: ConfigPlugin = config =>
  withAndroidStyles(config, styles => {
    const splash = { parent: { name: 'Theme.App.SplashScreen' }, name: 'android:windowBackground' };
    AndroidConfig.Styles.removeStylesItem({ ...splash, xml: styles.modResults });
    return styles;
  });

const config: ExpoConfig = {
  name: displayName,
  slug: productionScheme,
  scheme: productionScheme,
  version: versionName,
  orientation: 'portrait',
  icon: brandAssets.icon,
  backgroundColor: canvas,
  platforms: ['android', 'web'],
  android: {
    package: productionPackageId,
    versionCode,
    // What the app keeps belongs to this installation: a copy of it elsewhere could send a write again.
    allowBackup: false,
    // Maps show places, never where their reader is.
    blockedPermissions: ['SYSTEM_ALERT_WINDOW', 'VIBRATE', 'ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'].map(
      name => `android.permission.${name}`,
    ),
    adaptiveIcon: {
      foregroundImage: brandAssets.adaptiveForeground,
      backgroundImage: brandAssets.adaptiveBackground,
      monochromeImage: brandAssets.monochrome,
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: brandAssets.icon, backgroundColor: canvas },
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

export default withoutSampleSplash(config);
