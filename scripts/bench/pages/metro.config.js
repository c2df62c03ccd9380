/**
 * Bundles the benchmark pages from their own folder, while sources, assets and packages come from
 * the root above and the transform options are the app's own.
 */
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const app = require('../../../metro.config');

const root = join(__dirname, '../../..');
const packages = join(root, 'node_modules');
const config = getDefaultConfig(__dirname);
config.watchFolders = [packages, join(root, 'src'), join(root, 'assets')];
config.resolver.nodeModulesPaths = [packages];
config.transformer.getTransformOptions = app.transformer.getTransformOptions;

module.exports = config;
