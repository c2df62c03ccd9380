import { copy } from '../../base/texts';

/** The words of the map on which buyers look for markets and shops. */
export const buyerMapText = copy({
  guidance: ['Choose a market or shop on the map.', 'Выберите рынок или магазин на карте.', 'Дар харита бозор ё мағозаро интихоб кунед.', 'Elige un mercado o una tienda en el mapa.', 'Xaritada bozor yoki do‘konni tanlang.'],
  filters: ['Filters', 'Фильтры', 'Филтрҳо', 'Filtros', 'Filtrlar'],
  hideFilters: ['Close filters', 'Закрыть фильтры', 'Пӯшидани филтрҳо', 'Cerrar filtros', 'Filtrlarni yopish'],
  details: ['Details', 'Подробнее', 'Тафсилот', 'Detalles', 'Batafsil'],
  hideDetails: ['Less', 'Свернуть', 'Камтар', 'Menos', 'Kamroq'],
  updating: ['Updating availability…', 'Обновляем наличие…', 'Мавҷудияти мол санҷида мешавад…', 'Actualizando la disponibilidad…', 'Mahsulot borligi yangilanmoqda…'],
  lastKnown: [
    'Showing the last available information. Check again before ordering.',
    'Показаны последние известные данные. Проверьте их перед заказом.',
    'Маълумоти охирини дастрас нишон дода шудааст. Пеш аз фармоиш боз санҷед.',
    'Se muestra la última información disponible. Revísala de nuevo antes de pedir.',
    'Oxirgi olingan ma’lumot ko‘rsatilgan. Buyurtma berishdan oldin qayta tekshiring.',
  ],
  deliveryFilter: ['With delivery', 'С доставкой', 'Бо расонидан', 'Con entrega', 'Yetkazib berish bor'],
  shopCount: ['Offers in this selection', 'Предложений в этой выборке', 'Пешниҳодҳо дар ин интихоб', 'Publicaciones en esta selección', 'Shu tanlovdagi takliflar'],
  search: ['Search markets and shops', 'Рынок или магазин', 'Бозор ё мағоза', 'Mercado o tienda', 'Bozor yoki do‘kon'],
});
