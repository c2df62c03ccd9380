import { Linking } from 'react-native';

/** Opens what the system keeps about this app, its permissions among them. */
export const openSystemSettings: (() => Promise<void>) | undefined = () => Linking.openSettings();
