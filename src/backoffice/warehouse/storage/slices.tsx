import { Button } from '../../../ui/controls/Button';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useLanguage } from '../../../ui/words/language';

/** A part of a list that is here whole, and the ways to the parts beside it. */
export function useSlices<Row>(key: string, rows: readonly Row[], size: number) {
  const [first, go] = useKeyed(key, 0);
  const start = first < rows.length ? first : 0;
  return { shown: rows.slice(start, start + size), isFirst: start === 0, isLast: start + size >= rows.length, turn: (by: 1 | -1) => go(start + by * size) };
}

/** The ways through such a list. */
export function SliceTurner({ slices: { isFirst, isLast, turn } }: { slices: ReturnType<typeof useSlices> }) {
  const { t } = useLanguage();
  if (isFirst && isLast) return null;
  return (
    <>
      <Button secondary title={t('storage.previous')} disabled={isFirst} onPress={() => turn(-1)} />
      <Button secondary title={t('storage.next')} disabled={isLast} onPress={() => turn(1)} />
    </>
  );
}
