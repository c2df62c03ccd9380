import { textIn, type Texts } from '../../base/texts';
import { isConnectionFailure } from '../../runtime/failure';
import { Button } from '../controls/Button';
import { Notice } from '../controls/Notice';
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

/** The ways to the pages before and after the one on screen, and what became of a page that was asked for. */
export function PageTurner({ page, disabled = false }: { page: Turned; disabled?: boolean }) {
  const { t, language } = useLanguage();
  const { previous, next, turning, stuck, failure } = page;
  const why = isConnectionFailure(failure) ? textIn(offline, language) : recoveryMessage(recoveryKind(failure), language);
  return (
    <>
      {turning && <Notice text={t('tolvar.loading')} />}
      {stuck && <Notice tone="problem" text={why} />}
      {previous && <Button secondary title={t('tolvar.previous')} disabled={disabled} onPress={previous} />}
      {next && <Button secondary title={t('tolvar.more')} disabled={disabled} onPress={next} />}
    </>
  );
}
