import { identity } from '../../base/ids';
import type { VenueGroup } from '../../runtime/records/orders';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { useKeyed } from '../../ui/hooks/useKeyed';
import type { OrderCardProps } from '../desk';
import { consolidatedText } from '../words';
import { GroupChoice } from './GroupChoice';
import { mayHaveRunner, needsRunner, placeName, unitsOf } from './units';

/** The market runners of an order, for each place where its goods are. */
export function OrderRunners({ desk, at: { order } }: OrderCardProps) {
  const { language, t, key } = desk.present;
  const [opened, open] = useKeyed<readonly string[]>(identity(key, order.id), []);
  const shown = (group: VenueGroup) => {
    const isNeeded = needsRunner(order, group);
    if (!isNeeded && !mayHaveRunner(order, group)) return null;
    if (isNeeded || opened.includes(group.id))
      return unitsOf(group).map(unit => <GroupChoice key={identity(group.id, unit.branch?.id)} desk={desk} order={order} unit={unit} />);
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
  return order.data.venue_groups?.map(shown);
}
