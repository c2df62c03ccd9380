/** Keeps its content clear of the screen's notches and bars. */
export { SafeAreaView } from 'react-native-safe-area-context';
