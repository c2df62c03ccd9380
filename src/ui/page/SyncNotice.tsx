/*
 * Turns the sync state of a business into a one-line notice in the person's language. The state's
 * name picks a row of the text table, the language picks the wording within it, and the tone
 * depends on whether the person is cut off from the data.
 */
import { copy } from '../../base/texts';
import type { BusinessSyncState } from '../../runtime/businessSync';
import { Notice } from '../controls/Notice';
import { useLanguage } from '../words/language';

/**
 * Each row holds one sentence in five languages, in the same order throughout: a new row has to
 * keep that order.
 */
const textOf = copy({
  UPDATING: ['Updating', 'Обновляется', 'Нав мешавад', 'Actualizando', 'Yangilanmoqda'],
  OFFLINE: [
    'No connection — refresh before recording an operation',
    'Нет связи — дождитесь новых данных, прежде чем записывать операцию',
    'Алоқа нест — пеш аз сабти амалиёт маълумоти навро интизор шавед',
    'Sin conexión: espera los datos nuevos antes de registrar una operación',
    'Aloqa yo‘q — amalni yozishdan oldin yangi ma’lumotni kuting',
  ],
  DENIED: [
    'Access changed — select a permitted business',
    'Доступ изменился — выберите доступный бизнес',
    'Дастрасӣ тағйир ёфт — бизнеси иҷозатдодашударо интихоб кунед',
    'El acceso cambió: elige un negocio al que tengas acceso',
    'Ruxsat o‘zgardi — ruxsat berilgan biznesni tanlang',
  ],
  RESYNC_REQUIRED: [
    'Refresh to see the latest changes',
    'Данные на экране могли устареть',
    'Маълумоти экран шояд кӯҳна шуда бошад',
    'Es posible que estos datos ya no estén al día',
    'Ekrandagi ma’lumot eskirgan bo‘lishi mumkin',
  ],
});

/** Says in one line when the data on screen isn't current. */
export function SyncNotice({ state }: { state: BusinessSyncState | null }) {
  const { language } = useLanguage();
  // A null state gives a null text, and then nothing is drawn.
  const text = state && textOf(language, state.state);
  // Only these two get the problem tone; UPDATING and RESYNC_REQUIRED keep the notice's default
  // one.
  const isCut = state?.state === 'OFFLINE' || state?.state === 'DENIED';
  return text ? <Notice tone={isCut ? 'problem' : undefined} text={text} /> : null;
}
