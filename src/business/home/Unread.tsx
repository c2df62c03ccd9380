import { Notice } from '../../ui/controls/Notice';
import { useLanguage } from '../../ui/words/language';

type Props = { read: { readonly value?: unknown; readonly failure?: unknown } };

/** Stands where something has yet to be read, or couldn't be. */
export function Unread({ read: { value, failure } }: Props) {
  const { t } = useLanguage();
  if (value !== undefined) return null;
  return failure === undefined ? <Notice text={t('tolvar.loading')} /> : <Notice tone="problem" text={t('tolvar.recovery')} />;
}
