import { copy } from '../../base/texts';

export const listsCopy = copy({
  title: ['Shopping lists', 'Списки покупок', 'Рӯйхатҳои харид', 'Listas de compras', 'Xarid ro‘yxatlari'],
  repeat: ['Repeat purchases', 'Повторить покупки', 'Такрори харид', 'Repetir compras', 'Xaridni takrorlash'],
  preferences: ['Saved preferences', 'Сохранённые пожелания', 'Хоҳишҳои сабтшуда', 'Preferencias guardadas', 'Saqlangan istaklar'],
  check: [
    'Check current prices and availability before buying again.',
    'Прежде чем купить снова, проверьте цены и наличие.',
    'Пеш аз хариди такрорӣ нархҳо ва мавҷудиятро санҷед.',
    'Antes de volver a comprar, revisa los precios y la disponibilidad.',
    'Qayta xarid qilishdan oldin narx va mahsulot borligini tekshiring.',
  ],
});
