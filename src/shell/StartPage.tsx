import { LanguagePicker } from '../ui/controls/LanguagePicker';
import { useForeground } from '../ui/hooks/useForeground';
import { Frame } from '../ui/page/Frame';
import { languages, useLanguage } from '../ui/words/language';

/** Shown while the stored session is being renewed. */
export function StartPage({ error }: { error: string | null }) {
  const { t, language, setLanguage } = useLanguage();
  const foreground = useForeground();
  return (
    <Frame
      busy
      title="ZUNA Business"
      t={t}
      error={error}
      inactive={!foreground}
      toolbar={
        <LanguagePicker
          mode="initial"
          language={language}
          languages={languages}
          onChange={setLanguage}
          disabled={!foreground}
        />
      }
    />
  );
}
