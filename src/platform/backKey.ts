import { BackHandler } from 'react-native';

/** The phone's own key or gesture for "back". Whoever asked last is the one who hears it. */
export function onBackKey(act: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    act();
    return true;
  });
  return () => subscription.remove();
}
