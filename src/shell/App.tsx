import { StatusBar } from 'expo-status-bar';
import { useSyncExternalStore } from 'react';
import { ahead } from '../base/ahead';
import { isForeground } from '../platform/foreground';
import { SafeAreaProvider } from '../platform/safeArea';
import { LanguagePicker } from '../ui/controls/LanguagePicker';
import { BusinessVisualContext } from '../ui/look/visual';
import { LanguageProvider, languages, useLanguage } from '../ui/words/language';
import { loadInside, Shell } from './Shell';
import { useStartupUpdateCheck } from './update/useStartupUpdateCheck';
import { AppContext, createApp, useApp } from './useApp';
import { renewStored, useRestore } from './useRestore';
import { words } from './words';
import { ZunaFontsBoundary } from './ZunaFontsBoundary';

const app = createApp();
const renewal = ahead(() => renewStored(app.session, loadInside));
// Begun before anything is drawn: until the service has answered, nobody knows what to draw.
if (isForeground()) renewal.expect();

/** Puts everything below into the business look, in the person's language. */
function BusinessPresentation() {
  const { session } = useApp();
  const { language, setLanguage } = useLanguage();
  const signedIn = useSyncExternalStore(session.subscribeAuth, session.mobileSessionScope);
  // Begun before the faces are there, so that neither waits for the other.
  const restore = useRestore(session, renewal.take, loadInside);
  const toolbar = <LanguagePicker iconOnly language={language} languages={languages} onChange={setLanguage} />;
  return (
    <BusinessVisualContext value={{ language, identity: String(signedIn), toolbar }}>
      <StatusBar style="dark" />
      <ZunaFontsBoundary language={language}>
        <Shell {...restore} />
      </ZunaFontsBoundary>
    </BusinessVisualContext>
  );
}

export default function App() {
  useStartupUpdateCheck('business');
  const catalogues = useSyncExternalStore(words.subscribe, words.current);
  return (
    <SafeAreaProvider>
      <LanguageProvider catalogues={catalogues}>
        <AppContext value={app}>
          <BusinessPresentation />
        </AppContext>
      </LanguageProvider>
    </SafeAreaProvider>
  );
}
