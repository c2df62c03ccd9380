/**
 * Sets up the bundler for this folder on top of Expo's defaults, with packages, sources and assets
 * from the folder above. Transform options and asset extensions come from the parent's
 * configuration, so both bundles treat files alike.
 */
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const app = require('../metro.config');

const root = join(__dirname, '..');
const packages = join(root, 'node_modules');
const config = getDefaultConfig(__dirname);
config.watchFolders = [packages, join(root, 'src'), join(root, 'assets')];
config.transformer.getTransformOptions = app.transformer.getTransformOptions;
config.resolver = {
  ...config.resolver,
  assetExts: app.resolver.assetExts,
  nodeModulesPaths: [packages],
  // What a seller finds behind the sign-in is one module: here it is another.
  resolveRequest(context, name, platform) {
    // Both tests must hold: './Inside' asked for by src/shell/Shell.tsx leads to this folder's
    // Inside, while the same name asked for by another file resolves as usual.
    const isInside = name === './Inside' && context.originModulePath === join(root, 'src/shell/Shell.tsx');
    return context.resolveRequest(context, isInside ? join(__dirname, 'Inside') : name, platform);
  },
};

module.exports = config;
