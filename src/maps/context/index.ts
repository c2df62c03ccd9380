export {
  getActiveMobileAppContext,
  getActiveMobileAppContextBrandLabel,
  getActiveMobileAppContextCountryCode,
  getActiveMobileAppContextCurrency,
  getActiveMobileAppContextDialCode,
  MobileAppContextReactContext,
  setActiveMobileAppContext,
  useMobileAppContext,
} from './active';
export { type MobileAppContext, normalizeMobileAppContext } from './appContext';
export { normalizeCountryCode, normalizeDialCode } from './codes';
export { loadStoredMobileAppContext, persistMobileAppContext } from './stored';
