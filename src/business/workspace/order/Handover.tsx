/*
 * Shows who collects the goods of an order and hands the packages over. A courier comes with an
 * assignment, and those packages stand in the pickup; runners and the buyer come with the order's
 * source handoffs, grouped by task. Both use the same workspace and differ in the function that
 * sends the hand-over: one request for all of the courier's packages, or one for each package
 * otherwise. A cashier-only order gets no such function. Photos belong to the courier's packages
 * alone.
 */
import { View } from 'react-native';
import { ensure } from '../../../base/failure';
import { grouped } from '../../../base/grouped';
import type { TolvarAPI } from '../../../runtime/api';
import { pickupBinding, required } from '../../../runtime/bindings';
import type { CounterPackage } from '../../../runtime/records/handoff';
import type { PickupPackage, SellerPortion, SourceHandoff } from '../../../runtime/records/portions';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Status } from '../../../ui/controls/Status';
import { Value } from '../../../ui/controls/Value';
import type { CameraRequest } from '../../../ui/media/CameraCapture';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { useLanguage } from '../../../ui/words/language';
import { businessRefinementText } from '../../../ui/words/refinementText';
import { type HandoffDesk, pickupPackageSummary, revisionsOf, sellerPickupText, SellerPickupWorkspace } from '../../../handover';
import type { OrderAtHand } from './useOrder';

type Props = {
  at: OrderAtHand;
  order: SellerPortion;
  desk: HandoffDesk;
  /** Takes a photo of a package that is on its way to the courier. */
  onPhoto: (parcel: PickupPackage) => void;
};

/** Gives packages to the courier, all at once. */
const toCourier = ({ pickup, order, assignment }: OrderAtHand) => (packages: readonly CounterPackage[]) => async (api: TolvarAPI) =>
  api.pickupAction(required(assignment).id, 'hand-over', {
    ...pickupBinding(required(pickup), required(order).id, undefined, required(order).business_id),
    package_revisions: revisionsOf(packages),
  });

/** Gives packages to a runner or the buyer: the next one once the server has the last. */
const toRunner = (business_id: string, handoffs: readonly SourceHandoff[]) => (packages: readonly CounterPackage[]) => async (api: TolvarAPI) => {
  // Each request is awaited before the next one starts. If the second of three fails, the first
  // stays handed over, the third is not sent and the error goes to the caller.
  for (const { package_id, revision } of packages) {
    // The task, its revision and the generation come from the handoff of this very package,
    // whereas the expected revision is that of the package at the counter.
    const { task_id, task_revision, assignment_generation } = required(handoffs.find(each => each.package_id === package_id));
    const facts = { business_id, package_id, expected_revision: revision, task_revision, assignment_generation };
    await api.karvoSourcing(task_id, 'hand-over', { ...facts, reason: 'SELLER_EXACT_AUTHORIZED_PHYSICAL_HANDOVER' });
  }
};

/** Takes a photo of a package that is on its way to the courier. */
export const parcelPhoto = ({ order, assignment, pickup, run }: OrderAtHand, parcel: PickupPackage): CameraRequest => ({
  purpose: 'GENERAL_PICKUP',
  // The request for the camera can be made without a complete order at hand, as nothing is checked
  // until a photo is sent.
  send: photo =>
    run(async api => {
      // This fails inside run, so a missing order, assignment or pickup counts as a failure of the
      // command and nothing is sent.
      ensure(order && assignment && pickup, 'TOLVAR_CURRENT_BINDING_REQUIRED');
      return api.pickupAction(assignment.id, 'evidence', {
        ...pickupBinding(pickup, order.id, undefined, order.business_id),
        package_id: parcel.package_id,
        expected_revision: parcel.revision,
        purpose: 'GENERAL_PICKUP',
        ...photo,
      });
    }),
});

/** Who comes for the goods of an order, and how they change hands. */
export function Handover({ at, order, desk, onPhoto }: Props) {
  const { t, language } = useLanguage();
  const { id, business_id, status, cashier_only: isCashierOnly, assignment_reference: assignment } = order;
  // An order without handoffs is treated like one with an empty list.
  const handoffs = order.source_handoffs ?? [];
  // Empty without an assignment, and also while the pickup is not there yet. The next lines must
  // therefore look at the pickup itself to tell unread from empty.
  const parcels = assignment ? (at.pickup?.packages ?? []) : [];
  // One package that is handed over but not collected is enough: with one collected and one on its
  // way this is true, and with both collected it is false.
  const isUnderWay = parcels.some(({ handed_over, collected }) => handed_over && !collected);
  // An undefined pickup does not count as nobody. With an assignment and no pickup yet, this is
  // false and a READY order shows the courier; once the pickup is there without packages, it turns
  // true and the card about the pending receiver appears instead.
  const isNobodyKnown = handoffs.length === 0 && (!assignment || (at.pickup !== undefined && parcels.length === 0));
  // Who comes is there to be seen before it is known what they take.
  const mayCome = isCashierOnly || parcels.length > 0 || (status === 'READY' && at.pickup === undefined);
  return (
    <>
      {status === 'READY' && isNobodyKnown && (
        <Card title={businessRefinementText(language, 'receiverPending')}>
          <Notice text={businessRefinementText(language, 'receiverPendingHelp')} />
        </Card>
      )}
      {assignment && mayCome && (
        <SellerPickupWorkspace
          desk={desk}
          pickup={{ portion: id, role: 'COURIER', collection: assignment.id, business: business_id }}
          onHandOver={isCashierOnly ? undefined : toCourier(at)}
        />
      )}
      {parcels.length > 0 && (
        // The same packages stand above while they wait.
        <BusinessAdvanced active={!isUnderWay}>
          <Card title={t('tolvar.sellerHandoff')}>
            {parcels.map(parcel => (
              <ParcelFacts key={parcel.package_id} parcel={parcel} onPhoto={() => onPhoto(parcel)} />
            ))}
          </Card>
        </BusinessAdvanced>
      )}
      {/* What each runner collects, or the buyer. */}
      {[...grouped(handoffs, ({ task_id }) => task_id)].map(([task, packages], index) => {
        // The first package speaks for its whole task, and KARVO stands in where it names no role.
        const role = packages[0].recipient_role ?? 'KARVO';
        // The plain list appears when the whole task is accepted. With one package ACCEPTED and
        // another not, the workspace stays for both.
        if (packages.every(({ state }) => state === 'ACCEPTED')) return <TakenPackages key={task} packages={packages} />;
        // The hand-over gets all handoffs of the order and not just those of this task, since it
        // looks up each package by its id.
        return (
          <SellerPickupWorkspace
            key={task}
            desk={desk}
            pickup={{ portion: id, role, collection: task, business: business_id }}
            primary={index === 0}
            onHandOver={isCashierOnly ? undefined : toRunner(business_id, handoffs)}
          />
        );
      })}
    </>
  );
}

/**
 * For tasks that are done: it offers no action, and the summary is left out where there is none.
 */
function TakenPackages({ packages }: { packages: readonly SourceHandoff[] }) {
  const { t, language } = useLanguage();
  const summary = pickupPackageSummary(language, packages);
  return (
    <Card title={sellerPickupText(language, 'packages')}>
      {packages.map(({ package_id, package_label, state }) => (
        <View key={package_id}>
          <Value title={t('tolvar.package')} value={package_label} />
          <Status value={state} t={t} />
        </View>
      ))}
      {summary && <Notice text={summary} />}
    </Card>
  );
}

/**
 * The photo button is there just between hand-over and collection, the same test that isUnderWay
 * makes for the whole list. The notice changes later than the button appears: it speaks of custody
 * not yet passed until the package is collected, also after it was handed over.
 */
function ParcelFacts({ parcel, onPhoto }: { parcel: PickupPackage; onPhoto: () => void }) {
  const { t } = useLanguage();
  const { binding, pickup_outcome, handed_over, collected } = parcel;
  return (
    <>
      <Value title={t('tolvar.package')} value={binding.package_label} />
      <Status value={pickup_outcome} t={t} />
      <Notice text={t(collected ? 'tolvar.courierAccepted' : 'tolvar.custodyNotYet')} />
      {handed_over && !collected && <Button secondary title={t('tolvar.camera')} onPress={onPhoto} />}
    </>
  );
}
