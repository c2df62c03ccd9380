import { Notice } from '../../ui/controls/Notice';
import { useLanguage } from '../../ui/words/language';

type Props = { read: { readonly value?: unknown; readonly failure?: unknown } };

/** Stands where something has yet to be read, or couldn't be. */
export function Unread({ read: { value, failure } }: Props) {
  const { t } = useLanguage();
  return value === undefined && <Notice text={t(failure === undefined ? 'tolvar.loading' : 'tolvar.recovery')} />;
}
