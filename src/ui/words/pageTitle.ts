import { copyOrKey } from '../../base/texts';

/** The titles of the seller's pages. */
export const businessPageTitle = copyOrKey({
  create: ['New business', 'Новый бизнес', 'Бизнеси нав', 'Nuevo negocio', 'Yangi biznes'],
  drafts: ['Profile draft', 'Черновик профиля', 'Сиёҳнависи профил', 'Borrador del perfil', 'Profil qoralamasi'],
  location: ['Point location', 'Расположение точки', 'Ҷойгиршавии нуқта', 'Ubicación del punto', 'Nuqta joylashuvi'],
  marketPlace: ['Place at a market', 'Место на рынке', 'Ҷой дар бозор', 'Lugar en un mercado', 'Bozordagi joy'],
  partner: ['Point setup', 'Настройка точки', 'Танзими нуқта', 'Configuración del punto', 'Nuqtani sozlash'],
  unplaced: ['Products without a point', 'Товары без точки', 'Молҳои бе нуқта', 'Productos sin punto de venta', 'Nuqtasiz mahsulotlar'],
  staff: ['Employee access', 'Доступ сотрудников', 'Дастрасии кормандон', 'Acceso del personal', 'Xodimlarga ruxsat'],
  addProduct: ['Add product', 'Добавить товар', 'Иловаи мол', 'Agregar producto', 'Mahsulot qo‘shish'],
  chooseProduct: ['Choose product', 'Выбрать товар', 'Интихоби мол', 'Elegir producto', 'Mahsulot tanlash'],
  editProduct: ['Edit product', 'Изменить товар', 'Таҳрири мол', 'Editar producto', 'Mahsulotni tahrirlash'],
  newOrder: ['New order', 'Новый заказ', 'Фармоиши нав', 'Nuevo pedido', 'Yangi buyurtma'],
  prepare: ['Prepare order', 'Подготовить заказ', 'Омодасозии фармоиш', 'Preparar pedido', 'Buyurtmani tayyorlash'],
  handoff: ['Hand over order', 'Передать заказ', 'Супоридани фармоиш', 'Entregar pedido', 'Buyurtmani topshirish'],
  history: ['Order history', 'История заказа', 'Таърихи фармоиш', 'Historial del pedido', 'Buyurtma tarixi'],
});
