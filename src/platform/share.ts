import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';

/** A file for another app. */
export type SharedFile = {
  readonly uri: string;
  /** How the other app may call it. */
  readonly name: string;
  readonly type: string;
  /** The same type as Apple names it. */
  readonly uti: string;
  readonly title: string;
};

export const canShare = (): Promise<boolean> => isAvailableAsync();

/** Offers a file to the other apps of the device, and waits until their sheet is closed. */
export const shareFile = ({ uri, type, uti, title }: SharedFile): Promise<void> =>
  shareAsync(uri, { mimeType: type, UTI: uti, dialogTitle: title });

/** The same for a text. Whoever closes the sheet has decided: that is no failure. */
export const shareText = async (message: string): Promise<void> => void (await Share.share({ message }));
