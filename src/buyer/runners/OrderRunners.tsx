import { identity } from '../../base/ids';
import { isPickup, type VenueGroup } from '../../runtime/records/orders';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { useKeyed } from '../../ui/hooks/useKeyed';
import type { OrderCardProps } from '../desk';
import { BuyerOrderSummaryFold, isPaused } from '../orders';
import { consolidatedText } from '../words';
import { GroupChoice } from './GroupChoice';
import { hasFound, isOpen, lacksRunner, mayHaveRunner, needsRunner, placeName, taskOf, unitsOf } from './units';

/** The market runners of an order, for each place where its goods are. Whoever comes for them sees the meeting first, and the runners only while something is to be done with them. */
export function OrderRunners({ desk, at }: OrderCardProps) {
  const { order } = at;
  const { language, t, key } = desk.present;
  const [opened, open] = useKeyed<readonly string[]>(identity(key, order.id), []);
  const shown = (group: VenueGroup) => {
    // Nobody else is sent for an order that is paused.
    const units = unitsOf(group).filter(unit => !isPaused(at) || !isOpen(order, taskOf(order, unit)));
    if (!units.length) return [];
    const isNeeded = needsRunner(order, group);
    if (!isNeeded && !mayHaveRunner(order, group)) return [];
    if (isNeeded || opened.includes(group.id))
      return units.map(unit => <GroupChoice key={identity(group.id, unit.branch?.id)} desk={desk} order={order} unit={unit} />);
    return (
      <Card key={group.id} userText title={placeName(order, group, language) ?? t('tolvar.karvo.group')}>
        <Button
          secondary
          title={consolidatedText(language, 'optionalCollection')}
          disabled={desk.disabled}
          onPress={() => open(latest => [...latest, group.id])}
        />
      </Card>
    );
  };
  const groups = order.data.venue_groups ?? [];
  const places = groups.flatMap(shown);
  return (
    <BuyerOrderSummaryFold compact={isPickup(order) && places.length > 0} title="Tolvar Boy" due={hasFound(order) || groups.some(group => lacksRunner(order, group))}>
      {places}
    </BuyerOrderSummaryFold>
  );
}
