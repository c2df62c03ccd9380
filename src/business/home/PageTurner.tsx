/*
 * Works out the offsets for turning a list by whole pages; `page.turn` does the turning.
 */
import { Button } from '../../ui/controls/Button';
import { useLanguage } from '../../ui/words/language';
import { pageSize } from './reads';

const lastOffset = 10_000;

type Props = {
  page: { readonly value?: readonly unknown[]; readonly offset: number; turn(offset: number): void };
};

/** The ways to the pages before and after a list's present one. */
export function PageTurner({ page: { value, offset, turn } }: Props) {
  const { t } = useLanguage();
  // A full page may have more after it, so a list that ends exactly there leads to one empty page.
  // From lastOffset on, the way forward is disabled.
  return (
    <>
      {offset > 0 && <Button secondary title={t('tolvar.previous')} onPress={() => turn(Math.max(0, offset - pageSize))} />}
      {value?.length === pageSize && (
        <Button secondary title={t('tolvar.more')} disabled={offset >= lastOffset} onPress={() => turn(offset + pageSize)} />
      )}
    </>
  );
}
