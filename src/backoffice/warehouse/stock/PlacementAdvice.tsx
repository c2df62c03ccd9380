/*
 * Asks where a quantity of goods could be put, and turns one of the proposals into the destination
 * of the desk. The question is built from the desk and the movement on each render and sent on a
 * press. Choosing a proposal looks up the full place by its id, sets it, and then forgets the
 * advice.
 */
import { findReference } from '../../../runtime/references';
import { Blockers } from '../../../ui/controls/Blockers';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import { useChecked } from '../../../ui/page/useChecked';
import { useLanguage } from '../../../ui/words/language';
import type { Movement } from './movement';
import type { Desk } from './useDesk';

export type Part = { desk: Desk; movement: Movement };

/** Where the goods have room, as far as anybody has said. */
export function Advice({ desk, movement }: Part) {
  const { t, language } = useLanguage();
  const { work, command, facility, house, reason, setTo } = desk;
  const { business, context } = work;
  const { kind, sku, unit, quantity, from } = movement;
  // Without a facility or an article there is no question. A return names no source place, even
  // when one is still chosen.
  const asked = facility &&
    sku && { facility_id: facility.id, sku_id: sku.id, unit, quantity, source_location_id: (kind !== 'RETURN' && from?.id) || null };
  const advice = useChecked(house, command, asked, (api, what) =>
    api.placementAdvice(business, { expected_version: context?.version ?? null, reason, ...what }),
  );
  // A proposal carries an id and an address, while setTo takes a whole place, hence the lookup
  // among the locations of the facility.
  const choose = (id: string) =>
    void command.run(
      api => findReference(api, work, 'locations', { facility_id: facility?.id }, place => place.id === id),
      place => {
        setTo(place);
        advice.forget();
      },
    );
  // This stands after the hooks, which React needs to run in the same order on each render.
  if (!asked || !work.can('inventory_move')) return null;
  return (
    <>
      <Button secondary title={t('wh.advice')} disabled={command.busy} onPress={() => void advice.ask()} />
      {advice.current?.answer.items.length === 0 && <Notice text={t('tolvar.empty')} />}
      {advice.current?.answer.items.map(({ location_id, address, decision }) => {
        // A bound of 0 is shown as 0, since ?? passes over null and undefined alone; then the
        // status is tried, then the words for an unknown capacity.
        const { hard_upper_bound_quantity: most, status, blockers, unknown } = decision;
        return (
          <Card key={location_id} userText title={address}>
            <Value title={t('wh.capacity')} value={most ?? status ?? t('wh.unknownCapacity')} />
            <Blockers values={[...(blockers ?? []), ...(unknown ?? [])]} t={t} language={language} />
            <Button secondary title={t('wh.chooseDestination')} disabled={command.busy} onPress={() => choose(location_id)} />
          </Card>
        );
      })}
    </>
  );
}
