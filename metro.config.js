const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// The build's settings are written into its modules: another setting makes them anew.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([config.cacheVersion, settings]);
// A module runs when it is first needed, not when the app starts: with live bindings, a default import runs it at once.
process.env.EXPO_UNSTABLE_LIVE_BINDINGS ??= '0';
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

module.exports = config;
