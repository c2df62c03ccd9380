import { printAsync } from 'expo-print';

/**
 * Opens the system's window for printing a PDF. It may return as soon as the window is open: the file is read later, and
 * has to stay.
 */
export const printFile = (uri: string): Promise<void> => printAsync({ uri });
