import { createContext, type Dispatch, type PropsWithChildren, type SetStateAction, use, useEffect, useState } from 'react';
import { copy } from '../../base/texts';
import { isDefiniteRefusal } from '../../runtime/failure';
import { Notice } from '../controls/Notice';
import { Press } from '../controls/Press';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { useLanguage } from '../words/language';
import { writeName } from '../words/writes';
import { ErrorCard } from './ErrorCard';
import { givenUp, onEnd, type Outcome } from './useCommand';
import { Appearing } from './Viewport';

const say = copy({
  recorded: ['recorded.', 'записано.', 'сабт шуд.', 'datos guardados.', 'yozildi.'],
  refused: ['not done.', 'не выполнено.', 'иҷро нашуд.', 'no se hizo.', 'bajarilmadi.'],
  wrong: [
    'the code was wrong, so nothing has changed. Type it again.',
    'код не подошёл, поэтому ничего не изменилось. Введите его ещё раз.',
    'рамз нодуруст буд, бинобар ин чизе тағйир наёфт. Онро аз нав нависед.',
    'el código no era correcto, así que nada cambió. Escríbelo otra vez.',
    'kod noto‘g‘ri edi, shuning uchun hech narsa o‘zgarmadi. Uni qayta kiriting.',
  ],
  lost: [
    'it never reached the server, so nothing has changed. Do it again if it is still needed.',
    'до сервера не дошло, поэтому ничего не изменилось. Если это ещё нужно, повторите.',
    'ба сервер нарасид, бинобар ин чизе тағйир наёфт. Агар ҳанӯз лозим бошад, такрор кунед.',
    'no llegó al servidor, así que nada cambió. Si todavía hace falta, hazlo de nuevo.',
    'serverga yetib bormadi, shuning uchun hech narsa o‘zgarmadi. Hali kerak bo‘lsa, takrorlang.',
  ],
  empty: [
    'the product isn’t in it yet.',
    'товара в ней ещё нет.',
    'мол ҳанӯз дар он нест.',
    'todavía falta el producto.',
    'mahsulot hali unda yo‘q.',
  ],
});

function becameOf({ write, failure, result }: Outcome) {
  if (failure !== undefined) return isDefiniteRefusal(failure) ? 'refused' : 'lost';
  // The basket has only come to where the product is.
  if (write.path === '/basket/context') return 'empty';
  // A code that was wrong is an answer like any other.
  return Object(result).accepted === false ? 'wrong' : 'recorded';
}

/** Tells of what was just recorded, where the page itself looks as before. */
export function Recorded({ name }: { name: string }) {
  const { language } = useLanguage();
  return (
    <Appearing>
      <Notice tone="success" text={`${name}: ${say(language, 'recorded')}`} />
    </Appearing>
  );
}

type Held = Outcome | undefined;
const OutcomeContext = createContext<{ readonly outcome: Outcome; readonly hold: Dispatch<SetStateAction<Held>> } | undefined>(undefined);

/** Holds the last outcome that a person has to hear of, until they have read it, on whatever page that is. */
export function Outcomes({ actor, children }: PropsWithChildren<{ actor: string }>) {
  const [outcome, hold] = useState<Held>();
  // Who goes on has read that all is well.
  useEffect(() => onEnd(next => hold(latest => next ?? (latest?.failure === undefined ? undefined : latest))), []);
  const isTheirs = outcome && outcome.failure !== givenUp && outcome.write.scope?.actor === actor;
  return <OutcomeContext value={isTheirs ? { outcome, hold } : undefined}>{children}</OutcomeContext>;
}

/** Stands once on a page: whoever leaves it has read there that all is well. */
export function GoodNews() {
  const { outcome, hold } = use(OutcomeContext) ?? {};
  useEffect(() => {
    if (!outcome || becameOf(outcome) !== 'recorded') return undefined;
    return () => hold?.(latest => (latest === outcome ? undefined : latest));
  }, [outcome, hold]);
  return null;
}

export function OutcomeNotice() {
  const { t, language } = useLanguage();
  const held = use(OutcomeContext);
  if (!held) return null;
  const { write, result, failure } = held.outcome;
  const became = becameOf(held.outcome);
  return (
    <Appearing key={write.key}>
      <Notice tone={became === 'recorded' ? 'success' : 'problem'} text={`${writeName(write, result, language)}: ${say(language, became)}`}>
        <Press label={t('tolvar.close')} hitSlop={12} onPress={() => held.hold(undefined)}>
          <ZunaIcon name="x" size={22} />
        </Press>
      </Notice>
      {became === 'refused' && <ErrorCard error={failure} />}
    </Appearing>
  );
}
