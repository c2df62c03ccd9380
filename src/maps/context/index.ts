// Other apps that share these maps set a context. This one has none: its maps know the country that they are asked for.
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
