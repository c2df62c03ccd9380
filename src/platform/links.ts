import { Linking } from 'react-native';

/** Hands an address to the system; fails when the system won't open it. */
export const openLink = async (address: string): Promise<void> => {
  await Linking.openURL(address);
};
