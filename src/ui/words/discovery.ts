/*
 * Supplies the words about new goods and decides which of their labels still hold. `currentLabels`
 * takes a server answer and the milliseconds since it came, and returns label kinds that are also
 * keys for `discoveryText`. Validity is counted from the server's own time plus that elapsed span,
 * so a wrong device clock doesn't matter.
 */
import { copy } from '../../base/texts';

const words = copy({
  NEW_IN_ZUNA: ['New in ZUNA', 'Новое в ZUNA', 'Нав дар ZUNA', 'Nuevo en ZUNA', 'ZUNAda yangi'],
  NEW_ARRIVAL: ['New arrival', 'Новое поступление', 'Нав омад', 'Nueva llegada', 'Yangi kelgan'],
  claim: ['Confirm a new arrival of this batch', 'Подтвердить новое поступление этой партии', 'Тасдиқ кардан, ки ин партия нав омад', 'Confirmar que este lote acaba de llegar', 'Bu partiya yangi kelganini tasdiqlash'],
  help: [
    'A separate batch and current camera evidence are required. This does not certify freshness.',
    'Нужны отдельная партия и новое фото с камеры. Свежесть это не подтверждает.',
    'Партияи алоҳида ва акси нави камера лозиманд. Ин тару тоза будани молро тасдиқ намекунад.',
    'Se necesitan un lote aparte y una foto actual de la cámara. Esto no certifica la frescura.',
    'Alohida partiya va kamerada olingan yangi foto kerak. Bu mahsulotning sarxilligini tasdiqlamaydi.',
  ],
  propose: ['Suggest a correction for review', 'Предложить исправление на проверку', 'Пешниҳоди ислоҳ барои санҷиш', 'Proponer una corrección para revisión', 'Tekshiruvga tuzatish taklif qilish'],
  sellerPrimary: ['This source is now published by its Seller.', 'Этот источник теперь публикует сам продавец.', 'Ин сарчашмаро акнун худи фурӯшанда нашр мекунад.', 'Ahora esta fuente la publica su vendedor.', 'Endi bu manbani sotuvchining o‘zi e’lon qiladi.'],
  photoReuse: [
    'This photo was used before. Take a new photo; the previous card has not changed.',
    'Это фото уже использовалось. Сделайте новое; прежняя карточка не изменилась.',
    'Ин акс пештар истифода шудааст. Акси нав гиред; корти пештараи мол тағйир наёфтааст.',
    'Esta foto ya se usó. Toma una nueva; la ficha anterior no ha cambiado.',
    'Bu foto avval ishlatilgan. Yangisini oling; oldingi kartochka o‘zgarmagan.',
  ],
  clarify: ['Choose the physical source before publishing.', 'Перед публикацией выберите, откуда товар.', 'Пеш аз нашр сарчашмаи воқеии молро интихоб кунед.', 'Antes de publicar, elige de dónde viene el producto.', 'E’lon qilishdan oldin mahsulotning asl manbasini tanlang.'],
});

/**
 * An unknown key gives empty text here, unlike the `copyOrKey` tables, which would show the key
 * itself.
 */
export const discoveryText = (language: string, key: string): string => words(language, key) ?? '';

/**
 * Together with the optional marks below, a field may be absent or null; `currentLabels` treats
 * both alike.
 */
type Text = string | null;

/** What carries labels for buyers: an offer, or goods that were seen at a market. */
export type DiscoverySource = {
  readonly id?: Text;
  readonly revision?: number | string | null;
  /** The server's clock when it answered. */
  readonly server_time?: Text;
  readonly discovery_labels?: readonly { readonly kind?: Text; readonly at?: Text; readonly expires_at?: Text }[] | null;
};

/** The labels that hold so many milliseconds after the server's answer, each with the span for which it holds in all. */
export function currentLabels({ server_time, discovery_labels }: DiscoverySource, elapsed: number) {
  // A missing or unreadable time parses to NaN. Comparisons with NaN are false, so without a
  // server time no label is returned.
  const answered = Date.parse(server_time ?? '');
  return (discovery_labels ?? []).flatMap(({ kind, at, expires_at }) => {
    // Counted from the answer, not from now: with an answer at 10:00 and expiry at 10:05 the span
    // stays 300000, however much has elapsed. What remains is the span less `elapsed`.
    const span = Date.parse(expires_at ?? '') - answered;
    // Other kinds are dropped, so a new kind needs both a text in `words` and a place in this
    // check.
    const known = kind === 'NEW_IN_ZUNA' || kind === 'NEW_ARRIVAL';
    // The end is exclusive: a span of 300000 holds at 299999 elapsed and is gone at 300000. A
    // label that starts after the answer stays out however much time elapses, until a newer answer
    // covers its start.
    return known && Date.parse(at ?? '') <= answered && span > elapsed ? [{ kind, span }] : [];
  });
}
