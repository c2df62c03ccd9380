import { Button } from '../controls/Button';
import { useLanguage } from '../words/language';

type Ways = { readonly previous?: (() => void) | undefined; readonly next?: (() => void) | undefined };

/** The ways to the pages before and after the one on screen. */
export function PageTurner({ page: { previous, next }, disabled = false }: { page: Ways; disabled?: boolean }) {
  const { t } = useLanguage();
  return (
    <>
      {previous && <Button secondary title={t('tolvar.previous')} disabled={disabled} onPress={previous} />}
      {next && <Button secondary title={t('tolvar.more')} disabled={disabled} onPress={next} />}
    </>
  );
}
