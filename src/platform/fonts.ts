import { loadAsync } from 'expo-font';

/** Loads faces, each under its name; fails when one of them can't be loaded. */
export const loadFonts = (files: Readonly<Record<string, string | number>>): Promise<void> => loadAsync({ ...files });
