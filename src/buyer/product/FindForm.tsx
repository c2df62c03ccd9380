/*
 * Holds the words and the fields of a request to have goods found. The form keeps nothing itself:
 * values come in as props and what is typed goes back through onType or onQuantity, so the page
 * around it owns the text and judges whether the request is complete. That page also takes its
 * title and the label of its button from findText.
 */
import { copy } from '../../base/texts';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { shoppingUnit } from '../../ui/words/units';

export const findText = copy({
  title: ['Find a product', 'Найти товар', 'Ёфтани мол', 'Buscar un producto', 'Mahsulot topish'],
  what: ['What to find', 'Что найти', 'Чиро ёфтан лозим', 'Qué buscar', 'Nimani topish kerak'],
  quantity: ['Quantity', 'Количество', 'Миқдор', 'Cantidad', 'Miqdor'],
  unit: ['Original product unit', 'Единица товара', 'Воҳиди мол', 'Unidad del producto', 'Mahsulot birligi'],
  maximum: ['Maximum unit price', 'Наибольшая цена за единицу', 'Нархи баландтарини як воҳид', 'Precio máximo por unidad', 'Birlikning eng yuqori narxi'],
  help: [
    'The collector will propose an exact product for your approval.',
    'Tolvar Boy предложит конкретный товар, а вы решите, подходит ли он.',
    'Tolvar Boy моли муайянро пешниҳод мекунад, қарорро шумо мегиред.',
    'Un Tolvar Boy te propondrá un producto concreto para que lo apruebes.',
    'Tolvar Boy aniq mahsulotni taklif qiladi, qarorni siz qabul qilasiz.',
  ],
  add: ['Add request', 'В корзину', 'Ба сабад', 'Agregar solicitud', 'So‘rov qo‘shish'],
});

/** What somebody has typed of a product that is to be found. */
export type Description = { readonly description: string; readonly maximum: string };

type Props = {
  language: string;
  typed: Description;
  /**
   * Brings just the field that was typed in, so the owner has to merge it into the rest: {
   * maximum: '20' } put in place of the whole would lose the description.
   */
  onType: (change: Partial<Description>) => void;
  quantity: string;
  onQuantity: (text: string) => void;
  unit: string | null | undefined;
  /**
   * Stands beside the maximum price. It may be missing when neither the goods nor the basket tell
   * one, and the page then keeps its button disabled.
   */
  currency: string | null | undefined;
};

/** Asks somebody at the market to find goods that nobody offers. */
export const FindForm = ({ language, typed, onType, quantity, onQuantity, unit, currency }: Props) => (
  <>
    <Field multiline title={findText(language, 'what')} value={typed.description} onChange={description => onType({ description })} />
    <Field number title={findText(language, 'quantity')} value={quantity} onChange={onQuantity} />
    <Value title={findText(language, 'unit')} value={shoppingUnit(unit, language)} />
    <Field number title={findText(language, 'maximum')} unit={currency} value={typed.maximum} onChange={maximum => onType({ maximum })} />
    <Notice text={findText(language, 'help')} />
  </>
);
