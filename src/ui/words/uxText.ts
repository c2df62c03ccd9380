import { copy } from '../../base/texts';

/** Small words that many screens share. */
export const uxText = copy({
  details: ['Details', 'Подробнее', 'Тафсилот', 'Detalles', 'Batafsil'],
  add: ['Add product', 'Добавить товар', 'Иловаи мол', 'Agregar producto', 'Mahsulot qo‘shish'],
  edit: ['Edit', 'Изменить', 'Таҳрир', 'Editar', 'Tahrirlash'],
  review: ['Review required', 'Нужна проверка', 'Санҷиш лозим аст', 'Requiere revisión', 'Tekshiruv kerak'],
  copy: ['Copy order number', 'Скопировать номер', 'Нусхаи рақами фармоиш', 'Copiar número', 'Raqamni nusxalash'],
  copied: ['Number copied', 'Номер скопирован', 'Рақам нусха шуд', 'Número copiado', 'Raqam nusxalandi'],
  copyFailed: ['Could not copy', 'Не удалось скопировать', 'Нусха нашуд', 'No se pudo copiar', 'Nusxalab bo‘lmadi'],
  support: ['Support reference', 'Номер для поддержки', 'Рақам барои дастгирӣ', 'Referencia para soporte', 'Yordam xizmati uchun raqam'],
  point: ['Choose point', 'Выбрать точку', 'Интихоби нуқта', 'Elegir punto', 'Nuqtani tanlash'],
  catalog: ['Products', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  readiness: ['Work readiness', 'Готовность к работе', 'Омодагӣ ба кор', 'Preparación para trabajar', 'Ishga tayyorlik'],
  empty: ['No new tasks yet', 'Новых заданий пока нет', 'Ҳоло вазифаи нав нест', 'Aún no hay tareas nuevas', 'Hozircha yangi vazifalar yo‘q'],
  found: ['Found at the market', 'Найдено на рынке', 'Дар бозор ёфт шуд', 'Encontrado en el mercado', 'Bozordan topildi'],
  karvo: ['Market collections', 'Находки Tolvar Boy', 'Бозёфтҳои Tolvar Boy', 'Tolvar Boy del mercado', 'Bozordagi Tolvar Boylar'],
  origin: ['Basket', 'Корзина', 'Сабад', 'Canasta', 'Savat'],
  test: ['Test mode', 'Тестовый режим', 'Реҷаи санҷишӣ', 'Modo de prueba', 'Sinov rejimi'],
  published: ['Published', 'Опубликовано', 'Нашр шуд', 'Publicado', 'E’lon qilingan'],
  orders: ['Orders', 'Заказы', 'Фармоишҳо', 'Pedidos', 'Buyurtmalar'],
});
