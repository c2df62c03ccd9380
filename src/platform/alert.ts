import { Alert } from 'react-native';

/** Tells the person something in a window of the system. */
export const showAlert = (title: string, message: string): void => Alert.alert(title, message);
