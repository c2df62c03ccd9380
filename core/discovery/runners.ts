/*
 * Keeps a fixed list of demo runners with their trade, the number of collections they have done
 * and whether they are free.
 */
import type { Texts } from '../../src/base/texts';
import { demoPeople } from '../demo';
import { called, demoId } from '../market/goods';

/**
 * The id is made from the name, so another name means another id; the first runner below replaces
 * it with that of a demo person.
 */
const runner = (full_name: string, specialization: Texts, done: number, available = true) => ({
  id: demoId(full_name),
  public_name: full_name,
  specialization: called(specialization),
  completed_collection_count: done,
  available,
});
/**
 * Texts go by position: the lists here keep the same order of languages.
 */
const fruitAndHerbs: Texts = ['Fruit and herbs', 'Фрукты и зелень', 'Мева ва кабудӣ', 'Frutas y hierbas', 'Meva va ko‘katlar'];

/** Who runs through the markets for others. */
export const runners = [
  { ...runner(demoPeople.runner.full_name, ['Vegetables', 'Овощи', 'Сабзавот', 'Verduras', 'Sabzavotlar'], 214), id: demoPeople.runner.id as string },
  runner('Parviz Rasulov · DEMO', fruitAndHerbs, 96),
  runner('Komron Sattorov · DEMO', ['Bread and pastry', 'Хлеб и выпечка', 'Нон ва пухтаниҳо', 'Pan y pasteles', 'Non va pishiriqlar'], 41, false),
  runner('Shahlo Mirzoeva · DEMO', ['Nuts and spices', 'Орехи и специи', 'Чормағз ва ҳанут', 'Nueces y especias', 'Yong‘oq va ziravorlar'], 158),
];
