export { Fragment as SafeAreaProvider } from 'react';
export { SafeAreaView } from 'react-native';
