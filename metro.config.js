const { resolve } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { inChunks } = require('./scripts/chunks.cjs');

const config = getDefaultConfig(__dirname);
// The build's settings are written into its modules: another setting makes them anew.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([config.cacheVersion, settings]);
// A module runs when it is first needed, not when the app starts: with live bindings, a default import runs it at once.
process.env.EXPO_UNSTABLE_LIVE_BINDINGS ??= '0';
config.resolver.assetExts.push('wasm');
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

config.serializer.customSerializer = inChunks(config.serializer.customSerializer, resolve(__dirname, 'src/shell/shared.ts'));

module.exports = config;
