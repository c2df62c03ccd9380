/**
 * The one record of what is released: the app's configuration is generated from it, and the running app checks its
 * configuration against it.
 */

const brandAssets = (app: string) => {
  const asset = (name: string) => `assets/zuna/brand-proposal/${app}-${name}.png`;
  return {
    icon: asset('app-icon'),
    adaptiveForeground: asset('adaptive-foreground'),
    adaptiveBackground: asset('adaptive-background'),
    monochrome: asset('monochrome'),
    notification: asset('monochrome'),
    splash: asset('splash-mark'),
    dashboard: asset('app-icon-512'),
  };
};

export const ProductionProfileData = {
  schemaVersion: 1,
  profile: 'production',
  distributionModel: 'THREE_PRODUCTION_APPS_KELDORA_TJ_TOLVAR',
  /** Settings of the build. "/api" means: beside the page that a browser has open. */
  coreApiBaseUrl: process.env.EXPO_PUBLIC_CORE_URL || '/api',
  webOrigin: process.env.EXPO_PUBLIC_WEB_ORIGIN || '',
  signerCertificateSha256: process.env.EXPO_PUBLIC_SIGNER_SHA256 || '',
  buildChannel: 'production',
  installSource: 'public_direct_apk',
  productionArchitectures: ['arm64-v8a'],
  publicCountries: ['TJ', 'UZ', 'US'],
  notReadyCountries: ['RU'],
  roles: {
    passenger: {
      app: 'passenger',
      versionName: '1.0.41',
      versionCode: 42,
      displayName: 'ZUNA',
      productionPackageId: 'com.velmorix.passenger',
      devPackageId: 'com.quorbitz.passengerapp',
      perfPackageId: 'com.quorbitz.passengerapp.perf',
      productionScheme: 'zuna-passenger',
      signerAlias: 'zuna_passenger_prod',
      artifactPrefix: 'zuna-passenger',
      applicationContext: 'CUSTOMER',
      enabledBusinessContexts: ['PASSENGER', 'BUYER'],
      brandAssets: brandAssets('buyer'),
    },
    driver: {
      app: 'driver',
      versionName: '1.0.46',
      versionCode: 54,
      displayName: 'ZUNA Work',
      productionPackageId: 'com.velmorix.driver',
      devPackageId: 'com.quorbitz.driverapp',
      perfPackageId: 'com.quorbitz.driverapp.perf',
      productionScheme: 'zuna-driver',
      signerAlias: 'zuna_driver_prod',
      artifactPrefix: 'zuna-driver',
      applicationContext: 'WORK',
      enabledBusinessContexts: ['TAXI', 'COURIER', 'KARVO'],
      brandAssets: brandAssets('work'),
    },
    business: {
      app: 'business',
      versionName: '1.0.5',
      versionCode: 6,
      displayName: 'ZUNA Business',
      productionPackageId: 'com.velmorix.business',
      devPackageId: 'com.quorbitz.businessapp',
      perfPackageId: 'com.quorbitz.businessapp.perf',
      productionScheme: 'zuna-business',
      signerAlias: 'zuna_business_prod',
      artifactPrefix: 'zuna-business',
      applicationContext: 'BUSINESS',
      enabledBusinessContexts: ['SELLER'],
      brandAssets: brandAssets('business'),
    },
  },
  tolvarScope: {
    countryCode: 'TJ',
    market: 'KELDORA',
    runtimeProfile: 'tolvar-production',
    syntheticDataAllowed: false,
  },
  adminCompanion: {
    app: 'admin',
    versionName: '1.0.1',
    versionCode: 2,
    displayName: 'ZUNA Admin',
    productionPackageId: 'com.velmorix.admin',
    productionScheme: 'zuna-admin',
    signerAlias: 'zuna_admin_prod',
    artifactPrefix: 'zuna-admin',
    publicAlias: 'downloads/admin/latest.apk',
    publicMetadata: 'downloads/admin/latest.json',
    consumerRole: false,
    adminSelfRegistration: false,
  },
} as const;

/** The countries that the family's apps and its roads are made for. */
export const SUPPORTED_MOBILE_COUNTRIES = ['TJ', 'RU', 'US', 'UZ'] as const;

/** Which of the family's apps a build is. */
export type AppRole = keyof typeof ProductionProfileData.roles;

/** What the configuration of a build holds under `tolvarProductionProfile`. */
export function productionProfile(role: AppRole) {
  const { productionPackageId, versionCode, applicationContext, enabledBusinessContexts } =
    ProductionProfileData.roles[role];
  const { countryCode, market, runtimeProfile } = ProductionProfileData.tolvarScope;
  return {
    packageId: productionPackageId,
    profileId: runtimeProfile,
    production: true,
    disposableRuntimeOnly: false,
    coreApiBaseUrl: ProductionProfileData.coreApiBaseUrl,
    versionCode,
    countryCode,
    market,
    storageNamespace: `zuna_production_${role}`,
    cacheNamespace: `zuna-production/${role}`,
    applicationContext,
    enabledBusinessContexts,
  };
}

/** What it holds under `releaseProfile`: the build as the update check knows it. */
export function releaseProfile(role: AppRole) {
  const { productionPackageId, versionCode } = ProductionProfileData.roles[role];
  return {
    packageId: productionPackageId,
    coreApiBaseUrl: ProductionProfileData.coreApiBaseUrl,
    versionCode,
    updateSignerFingerprintSha256: ProductionProfileData.signerCertificateSha256,
  };
}
