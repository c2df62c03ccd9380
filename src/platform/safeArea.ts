/** Keeps content clear of the screen's notches and bars. */
export { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';
