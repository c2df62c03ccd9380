import { join } from 'node:path';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      // The bundler gives the address of a file in its place.
      { find: /^.+\.wasm$/, replacement: join(import.meta.dirname, 'src/testing/asset.ts') },
    ],
    extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    mainFields: ['browser', 'module', 'main'],
  },
  define: { __DEV__: 'false' },
  test: {
    environment: 'jsdom',
    include: ['{src,core,scripts}/**/*.test.{ts,tsx}'],
    setupFiles: ['src/testing/setup.ts'],
    // How fast this is depends on the machine; only what hangs fails.
    testTimeout: 60000,
    server: { deps: { inline: [/react-native/, /expo/] } },
  },
});
