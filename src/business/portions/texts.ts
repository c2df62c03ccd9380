/*
 * Holds the words of the portion screens in five languages. Each table becomes a function that is
 * called with a language and a key. The texts of a key stand in one fixed order, English, Russian,
 * Tajik, Spanish, Uzbek, and a new key has to keep it.
 */
import { copy } from '../../base/texts';

/**
 * The first three keys are the values of `PortionStage`, which lets the queue pass a stage
 * straight in as a key. `done` names both the tab and the heading above its list.
 */
export const queueText = copy({
  new: ['New', 'Новые', 'Нав', 'Nuevos', 'Yangi'],
  working: ['In progress', 'В работе', 'Дар кор', 'En curso', 'Jarayonda'],
  done: ['History', 'История', 'Таърих', 'Historial', 'Tarix'],
  today: ['Today', 'Сегодня', 'Имрӯз', 'Hoy', 'Bugun'],
  open: ['Open order', 'Открыть заказ', 'Кушодани фармоиш', 'Abrir el pedido', 'Buyurtmani ochish'],
});

export const portionText = copy({
  whatToDo: ['What to do', 'Что сделать', 'Чӣ бояд кард', 'Qué hacer', 'Nima qilish kerak'],
  prepare: ['Prepare the goods', 'Подготовьте товары', 'Молҳоро омода кунед', 'Prepara los productos', 'Mahsulotlarni tayyorlang'],
  handOver: ['Hand over to the recipient', 'Передайте получателю', 'Ба қабулкунанда супоред', 'Entrégalos al destinatario', 'Qabul qiluvchiga topshiring'],
  checkCode: [
    'Check the code at handover',
    'При передаче проверьте код',
    'Ҳангоми супоридан рамзро санҷед',
    'Verifica el código al entregar',
    'Topshirishda kodni tekshiring',
  ],
});

/**
 * These keys are repeated as `text` in the progress steps, so renaming one means changing both
 * places.
 */
export const progressText = copy({
  products: ['Products', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  check: ['Check', 'Проверка', 'Санҷиш', 'Revisión', 'Tekshiruv'],
  handover: ['Handover', 'Передача', 'Супоридан', 'Entrega', 'Topshirish'],
});

/**
 * `packagingHelp` shows only while no package has a label; `qualityHelp` is shown regardless.
 */
export const summaryText = copy({
  title: ['Before handover', 'Перед передачей', 'Пеш аз супоридан', 'Antes de la entrega', 'Topshirishdan oldin'],
  quality: ['Product quality', 'Качество товара', 'Сифати мол', 'Calidad del producto', 'Mahsulot sifati'],
  qualityHelp: [
    'Check freshness and condition',
    'Проверьте свежесть и состояние',
    'Тару тоза будани мол ва ҳолати онро санҷед',
    'Revisa la frescura y el estado',
    'Yangiligi va holatini tekshiring',
  ],
  packaging: ['Packaging', 'Упаковка', 'Баста', 'Empaque', 'Qadoqlash'],
  packagingHelp: [
    'Enter packages and labels',
    'Укажите посылки и этикетки',
    'Бастаҳо ва тамғакоғазҳоро нависед',
    'Anota los paquetes y las etiquetas',
    'Paketlar va yorliqlarni kiriting',
  ],
});
