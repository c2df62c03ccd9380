import * as SecureStore from 'expo-secure-store';

/** Small texts that survive a restart. On a phone no other app can read them. */
export type TextStore = {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
};

export const secureStore: TextStore = {
  get: key => SecureStore.getItemAsync(key),
  set: (key, value) => SecureStore.setItemAsync(key, value),
  remove: key => SecureStore.deleteItemAsync(key),
};

/** Tells when another copy of the app has stored something there. A phone runs only one. */
export const onStoredElsewhere = (_key: string, _changed: () => void): void => undefined;
