/*
 * Offers the pages before and after the current one and tells whether a requested page is loading
 * or has failed. The hook remembers which elements stood beside the buttons when turning began,
 * and once it has ended without getting stuck, reveals the first element that wasn't there before.
 * It reads DOM properties of the parent, so the turner has to stand right beside the rows or their
 * frame.
 */
import { use, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { textIn, type Texts } from '../../base/texts';
import { isConnectionFailure } from '../../runtime/failure';
import { Button } from '../controls/Button';
import { Notice } from '../controls/Notice';
import { RevealContext } from '../hooks/reveal';
import { useLanguage } from '../words/language';
import { recoveryKind, recoveryMessage } from '../words/recovery';

const offline: Texts = [
  'No connection. The page opens as soon as there is one.',
  'Нет связи. Страница откроется, как только она вернётся.',
  'Алоқа нест. Баробари барқарор шуданаш саҳифа кушода мешавад.',
  'Sin conexión. La página se abrirá en cuanto vuelva.',
  'Aloqa yo‘q. U tiklanishi bilan sahifa ochiladi.',
];

type Turned = {
  readonly previous?: (() => void) | undefined;
  readonly next?: (() => void) | undefined;
  readonly turning?: boolean;
  readonly stuck?: boolean;
  readonly failure?: unknown;
};

/** Brings the first row of another page into sight once it is there: with it begins what is new above the ways to it. */
function useFirstRow({ turning = false, stuck = false }: Turned) {
  const ways = useRef<View>(null);
  // Undefined means that no page is awaited, which is why the first rendering reveals nothing.
  const before = useRef<readonly unknown[]>(undefined);
  const reveal = use(RevealContext);
  useEffect(() => {
    const pieces = [...(ways.current?.parentElement?.children ?? [])];
    if (turning) before.current = pieces;
    // A stuck page keeps what was remembered, so the comparison can still be made once the page
    // does arrive.
    if (turning || stuck || !before.current) return;
    // If Basil and Cress gave way to Mint and Dill, this finds Mint. When every sibling is an old
    // one, as with rows inside a frame, the element just before the buttons is taken instead.
    const first = pieces.find(piece => !before.current?.includes(piece)) ?? ways.current?.previousElementSibling;
    before.current = undefined;
    if (first) reveal(first as View, () => true, false);
  }, [turning, stuck, reveal]);
  return ways;
}

/** The ways to the pages before and after the one on screen, and what became of a page that was asked for. */
export function PageTurner({ page, disabled = false }: { page: Turned; disabled?: boolean }) {
  const { t, language } = useLanguage();
  const { previous, next, turning, stuck, failure } = page;
  const ways = useFirstRow(page);
  // This return has to stay below the hooks, which must run on every rendering.
  if (!previous && !next && !turning && !stuck) return null;
  const why = isConnectionFailure(failure) ? textIn(offline, language) : recoveryMessage(recoveryKind(failure), language);
  return (
    <View ref={ways} style={styles.ways}>
      {turning && <Notice text={t('tolvar.loading')} />}
      {stuck && <Notice tone="problem" text={why} />}
      {previous && <Button secondary title={t('tolvar.previous')} disabled={disabled} onPress={previous} />}
      {next && <Button secondary title={t('tolvar.more')} disabled={disabled} onPress={next} />}
    </View>
  );
}

const styles = StyleSheet.create({ ways: { gap: 8 } });
