import { Alert } from 'react-native';

/** Tells the person something in a window of the system. */
export const showAlert = (title: string, message: string): void => Alert.alert(title, message);

/** Asks in a window of the system before something is done. */
export const confirmAlert = (title: string, message: string, words: { cancel: string; confirm: string }, act: () => void): void =>
  Alert.alert(title, message, [
    { text: words.cancel, style: 'cancel' },
    { text: words.confirm, onPress: act },
  ]);
