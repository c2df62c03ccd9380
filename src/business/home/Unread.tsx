import { Notice } from '../../ui/controls/Notice';
import { useLanguage } from '../../ui/words/language';

type Props = { read: { readonly value?: unknown; readonly failure?: unknown } };

/** Stands where something has yet to be read. Why it couldn't be is said at the top of the page. */
export function Unread({ read: { value, failure } }: Props) {
  const { t } = useLanguage();
  return value === undefined && failure === undefined && <Notice text={t('tolvar.loading')} />;
}
