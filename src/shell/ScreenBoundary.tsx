import { Component, type ReactNode, useEffect, useEffectEvent } from 'react';
import { copy } from '../base/texts';
import { failureMessage } from '../runtime/failure';
import { Button } from '../ui/controls/Button';
import { Notice } from '../ui/controls/Notice';
import { BusinessFrame } from '../ui/page/BusinessFrame';
import { useLanguage } from '../ui/words/language';
import { presentationText } from '../ui/words/presentation';
import { forgetMissing, notLoaded } from './screens';

const say = copy({
  failed: [
    'This page could not be shown. What was saved is still there.',
    'Эту страницу не удалось показать. Всё сохранённое на месте.',
    'Ин саҳифаро нишон додан нашуд. Ҳар чи сабт шуда буд, дар ҷояш аст.',
    'No se pudo mostrar esta página. Lo que se guardó sigue ahí.',
    'Bu sahifani ko‘rsatib bo‘lmadi. Saqlangan narsalar joyida.',
  ],
  unloaded: [
    'This page could not be loaded. It is tried again by itself as soon as there is a connection.',
    'Страница не загрузилась. Как только появится связь, она загрузится сама.',
    'Саҳифа бор нашуд. Баробари пайдо шудани алоқа он худаш бор мешавад.',
    'No se pudo cargar esta página. Se cargará sola en cuanto haya conexión.',
    'Bu sahifa yuklanmadi. Aloqa paydo bo‘lishi bilan u o‘zi yuklanadi.',
  ],
  home: ['Back to the start', 'В начало', 'Ба аввал', 'Volver al inicio', 'Boshiga qaytish'],
});

type TroubleProps = { failure: unknown; again: () => void; home: () => void };

function Trouble({ failure, again, home }: TroubleProps) {
  const { t, language } = useLanguage();
  const unloaded = failureMessage(failure) === notLoaded;
  const tryAgain = useEffectEvent(again);
  useEffect(() => {
    const timer = unloaded ? setTimeout(() => tryAgain(), 5000) : undefined;
    return () => clearTimeout(timer);
  }, [unloaded]);
  return (
    <BusinessFrame t={t} title="ZUNA Business">
      <Notice tone="problem" text={say(language, unloaded ? 'unloaded' : 'failed')} />
      <Button literal title={presentationText(language, 'retryPresentation')} onPress={again} />
      <Button literal secondary title={say(language, 'home')} onPress={home} />
    </BusinessFrame>
  );
}

type Props = { /** Another one is tried anew. */ place: object; home: () => void; children: ReactNode };
type State = { place?: object; failure?: { readonly reason: unknown } | undefined };

/** A fault in one screen stays in it: the person can try again, or go on from the start. */
export class ScreenBoundary extends Component<Props, State> {
  override state: State = {};

  static getDerivedStateFromError = (reason: unknown): State => ({ failure: { reason } });

  static getDerivedStateFromProps = ({ place }: Props, last: State): State | null =>
    place === last.place ? null : { place, failure: undefined };

  override componentDidCatch = forgetMissing;

  override render(): ReactNode {
    const { children, home } = this.props;
    const { failure } = this.state;
    if (!failure) return children;
    return <Trouble failure={failure.reason} again={() => this.setState({ failure: undefined })} home={home} />;
  }
}
