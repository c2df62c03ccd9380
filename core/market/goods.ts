import type { Texts } from '../../src/base/texts';
import { sha256 } from '../digest';

/** What a record says of its name in five languages. */
export const called = ([en, ru, tg, es, uz]: Texts) => ({ name: en, names: { en, ru, tg, 'es-419': es, uz } });

const sold = (unit: string, price: string, names: Texts) => ({ ...called(names), unit, price });

/** What is traded in the demo market. The folder `photos` has a picture of each. */
export const goods = {
  dill: sold('bunch', '3.50', ['Dill', 'Укроп', 'Шибит', 'Eneldo', 'Shivit']),
  tomatoes: sold('kg', '12.80', ['Tomatoes', 'Помидоры', 'Помидор', 'Tomates', 'Pomidor']),
  cucumbers: sold('kg', '9.40', ['Cucumbers', 'Огурцы', 'Бодиринг', 'Pepinos', 'Bodring']),
  melon: sold('piece', '25', ['Melon', 'Дыня', 'Харбуза', 'Melón', 'Qovun']),
  flatbread: sold('piece', '4', ['Flatbread', 'Лепёшка', 'Нон', 'Pan plano', 'Non']),
  sambusa: sold('piece', '6.50', ['Sambusa', 'Самбуса', 'Самбӯса', 'Sambusa', 'Somsa']),
  cumin: sold('g', '0.145', ['Cumin', 'Зира', 'Зира', 'Comino', 'Zira']),
  almonds: sold('kg', '118', ['Almonds', 'Миндаль', 'Бодом', 'Almendras', 'Bodom']),
  tea: sold('pack', '32000', ['Green tea', 'Зелёный чай', 'Чойи кабуд', 'Té verde', 'Ko‘k choy']),
};

export type GoodsName = keyof typeof goods;

/** The same id for the same name, at every start. */
export const demoId = (name: string): string => sha256(name).replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-8$4-$5');
