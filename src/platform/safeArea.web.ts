export { SafeAreaView } from 'react-native';
