/*
 * Holds the short texts of the shopping lists in five languages, to be picked by language and key,
 * as in listsCopy(language, 'title').
 */
import { copy } from '../../base/texts';

/**
 * The place in each array decides the language: English, Russian, Tajik, Spanish, Uzbek. A new
 * text needs all five in this order, as a swapped pair would still compile and show buyers the
 * wrong language.
 */
export const listsCopy = copy({
  title: ['Shopping lists', 'Списки покупок', 'Рӯйхатҳои харид', 'Listas de compras', 'Xarid ro‘yxatlari'],
  open: ['Open list', 'Открыть список', 'Кушодани рӯйхат', 'Abrir la lista', 'Ro‘yxatni ochish'],
  repeat: ['Repeat purchases', 'Повторить покупки', 'Такрори харид', 'Repetir compras', 'Xaridni takrorlash'],
  preferences: ['Saved preferences', 'Сохранённые пожелания', 'Хоҳишҳои сабтшуда', 'Preferencias guardadas', 'Saqlangan istaklar'],
  missing: [
    'Not available in this quantity now, so it is left out.',
    'Сейчас нет в таком количестве, поэтому не войдёт в корзину.',
    'Ҳоло ба ин миқдор нест, барои ҳамин ба сабад намедарояд.',
    'Ahora no hay esta cantidad, por eso no se agrega.',
    'Hozir buncha yo‘q, shuning uchun savatga qo‘shilmaydi.',
  ],
  check: [
    'Check current prices and availability before buying again.',
    'Прежде чем купить снова, проверьте цены и наличие.',
    'Пеш аз хариди такрорӣ нархҳо ва мавҷудиятро санҷед.',
    'Antes de volver a comprar, revisa los precios y la disponibilidad.',
    'Qayta xarid qilishdan oldin narx va mahsulot borligini tekshiring.',
  ],
});
