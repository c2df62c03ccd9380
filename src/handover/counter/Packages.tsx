/*
 * Draws the packages of one pickup, either as plain lines to read or as cards with a toggle each,
 * and offers the buttons that pass the chosen ones on. Which packages are chosen is kept in the
 * `at` that the caller hands in: a toggle reports to it, and the next drawing filters the view by
 * it. That one filtered list feeds both directions. The handover turns it into an `Act` through
 * `onHandOver` and runs it with `act`, while the collecting side sends its ids and revisions with
 * `press`.
 */
import { identity } from '../../base/ids';
import type { CounterPackage } from '../../runtime/records/handoff';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { type Translate, useLanguage } from '../../ui/words/language';
import { businessReviewText } from '../../ui/words/reviewText';
import { quantityNumber, quantityText, quantityUnit } from '../../ui/words/units';
import { productName } from '../../ui/business/goods';
import { handoffText, sellerPickupText } from '../codes/texts';
import type { Act } from '../desk';
import type { ReadPickup } from './usePickup';

type Props = { at: ReadPickup };

/**
 * The product's name wins over the label. A package with neither gets an empty name, which
 * `goodsOf` then leaves out of its line.
 */
const nameOf = ({ product, label }: CounterPackage, language: string, t: Translate): string =>
  product ? productName(product, language, t) : (label ?? '');

const goodsOf = (parcel: CounterPackage, language: string, t: Translate): string => {
  // A package without a product is read as an empty object, so count, quantity and unit are all
  // undefined instead of throwing.
  const { package_count: count, actual_quantity: quantity, unit } = parcel.product ?? {};
  const packs = count ? `${quantityNumber(count, language)} ${quantityUnit(count, 'package', language)}` : '';
  // Empty parts are dropped before joining, so no separator is left dangling: without a count the
  // line starts with the name.
  return [packs, nameOf(parcel, language, t), quantityText(quantity, unit, language)].filter(Boolean).join(' · ');
};

/** What waits to be collected, a line for each package. */
export function ReadyPackages({ at: { view } }: Props) {
  const { t, language } = useLanguage();
  return (
    <Card title={businessReviewText(language, 'ready')}>
      {view.packages.map(parcel => (
        <ZunaText key={parcel.package_id}>{goodsOf(parcel, language, t)}</ZunaText>
      ))}
    </Card>
  );
}

/** Packages as they were seen, for whoever takes or gives them. */
export const revisionsOf = (packages: readonly CounterPackage[]) =>
  Object.fromEntries(packages.map(({ package_id, revision }) => [package_id, revision]));

/**
 * Makes the action out of the packages it is given; nothing runs until `act` receives the result
 * on the press.
 */
type HandOver = (packages: readonly CounterPackage[]) => Act;

/** The packages one by one: exactly those that are chosen change hands, once given and once taken. */
export function Packages({ at, primary, onHandOver }: Props & { primary: boolean; onHandOver?: HandOver | undefined }) {
  const { t, language } = useLanguage();
  const { view, isSeller, isReleasing, disabled, chosen, toggle, act, press } = at;
  // The one state in which a package can still be toggled. For a seller who is not releasing this
  // is false, which equals no state, so every toggle is locked.
  const open = isSeller ? isReleasing && 'EXPECTED' : 'HANDED_OVER';
  // Follows the order of the view, and an id that is chosen but no longer in the view falls out.
  // An empty result disables both buttons; the handover also needs `money.ready`, so a view
  // without money keeps it disabled.
  const passed = view.packages.filter(({ package_id }) => chosen.includes(package_id));
  return (
    <Card title={sellerPickupText(language, 'packages')}>
      {view.packages.map(parcel => {
        const { package_id, product, label, state } = parcel;
        const variant = Object.values(product?.attributes ?? {}).join(' · ');
        return (
          <Card key={package_id} title={nameOf(parcel, language, t)}>
            <Value title={sellerPickupText(language, 'quantity')} value={quantityText(product?.actual_quantity, product?.unit, language)} />
            <Value title={sellerPickupText(language, 'packages')} value={product?.package_count} />
            {variant && <Value title={sellerPickupText(language, 'variant')} value={variant} />}
            <Status value={state} t={t} />
            <Toggle
              title={label || t('tolvar.package')}
              value={chosen.includes(package_id)}
              disabled={disabled || state !== open}
              onChange={isIn => toggle(parcel, isIn)}
            />
          </Card>
        );
      })}
      {onHandOver && passed.length > 0 && !view.money?.ready && <Notice text={sellerPickupText(language, 'moneyFirst')} />}
      {onHandOver && (
        <BusinessPrimaryAction active={primary} intent={identity(at.key, ...chosen)}>
          <Button
            title={sellerPickupText(language, 'handover')}
            disabled={disabled || !view.money?.ready || !passed.length || !isReleasing}
            onPress={() => void act(onHandOver(passed))}
          />
        </BusinessPrimaryAction>
      )}
      {!isSeller && (
        <Button
          title={handoffText(language, 'attestGoods')}
          disabled={disabled || !passed.length}
          onPress={() => press('ACCEPT', { package_revisions: revisionsOf(passed) })}
        />
      )}
    </Card>
  );
}
