/*
 * Lists the people assigned to an order one page at a time, as full cards or, when compact, as
 * short rows. The page is read under a key made of the work, the order and the cursor, so asking
 * for more people replaces the page on view and adds nothing to it. Each portrait is fetched apart
 * from the list, by the component that draws it. When access to one of them turns out to be lost,
 * that component calls back and the whole page is withdrawn, names included.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { copy } from '../../base/texts';
import type { TolvarAPI } from '../../runtime/api';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRead } from '../../ui/page/useRead';
import { useLanguage } from '../../ui/words/language';
import { recoveryText } from '../../ui/words/recovery';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import type { HandoffDesk } from '../desk';
import { MetPerson } from './MetPerson';
import { Portrait } from './Portrait';

const peopleText = copy({
  title: ['Assigned working people', 'Кто работает над заказом', 'Кӣ бо фармоиш кор мекунад', 'Quiénes trabajan en el pedido', 'Buyurtma ustida kimlar ishlayapti'],
  portrait: ['Working portrait of', 'Рабочее фото:', 'Акси корӣ:', 'Foto de trabajo de', 'Ish fotosi:'],
  pending: [
    'Assignment or current review is pending.',
    'Назначение или проверка ещё не завершены.',
    'Таъинот ё санҷиш ҳанӯз анҷом наёфтааст.',
    'Falta la asignación o la revisión.',
    'Tayinlash yoki tekshiruv hali tugamagan.',
  ],
  more: ['More people', 'Показать ещё', 'Боз нишон додан', 'Ver más personas', 'Yana ko‘rsatish'],
  SELLER: ['Seller', 'Продавец', 'Фурӯшанда', 'Vendedor', 'Sotuvchi'],
  STAFF: ['Staff', 'Сотрудник', 'Корманд', 'Empleado', 'Xodim'],
  COURIER: ['Courier', 'Курьер', 'Курйер', 'Repartidor', 'Kuryer'],
  KARVO: ['Tolvar Boy', 'Tolvar Boy', 'Tolvar Boy', 'Tolvar Boy', 'Tolvar Boy'],
});

/**
 * The most people that one page may hold: 40 pass the check in the read below, 41 make the read
 * fail.
 */
const most = 40;
/**
 * The one verification state in which a portrait is asked for.
 */
const approved = 'CURRENT_APPROVED_WORKING_PROFILE';

type Props = {
  desk: HandoffDesk;
  order: string;
  /** A line for each of them, among much else. */
  compact?: boolean;
};

/** The people who work on an order, so that those who meet know each other. */
export function OrderPeopleWorkspace({ desk: { work }, order, compact = false }: Props) {
  const { t, language } = useLanguage();
  const key = identity(work.key, order);
  // The cursor of the page on view, undefined for the first page. It is kept under the work and
  // the order, as a cursor means nothing for another order.
  const [after, turn] = useKeyed<string | undefined>(key, undefined);
  // A refusal counts for one page at one work.revision, because both are part of its key.
  const [refused, refuse] = useKeyed(identity(key, after, work.revision), false);
  const read = useRead(identity(key, after), work, async api => {
    const page = await api.orderPeople(order, after);
    ensure(page.order_id === order && page.items.length <= most, 'ASSIGNED_PEOPLE_SCOPE_INVALID');
    return page;
  });
  // After a refusal the last value is ignored too, so the card falls back to the pending notice. A
  // read that merely failed keeps the people last known, with a notice above them.
  const page = refused ? undefined : read.value;
  // Both are needed for the button: a page marked partial but without a cursor offers nothing
  // more.
  const next = page?.partial && page.next_after;
  return (
    <Card title={peopleText(language, 'title')}>
      {!page?.items.length && <Notice text={peopleText(language, 'pending')} />}
      {page && read.failure !== undefined && <Notice tone="problem" text={recoveryText(language, 'lastKnown')} />}
      {page?.items.map(person => {
        const { slot_id, role, display_name, business_name, point_label, portrait_revision, portrait_evidence_id, verification_state } = person;
        const name = display_name || peopleText(language, 'pending');
        // An evidence id alone isn't enough, and neither is the state alone. If either is lacking,
        // read becomes false below and Portrait draws its icon.
        const isApproved = Boolean(portrait_evidence_id) && verification_state === approved;
        const does = peopleText(language, role) ?? peopleText(language, 'pending');
        const portrait = {
          session: work,
          read: isApproved && ((api: TolvarAPI) => api.orderPersonPortrait(order, slot_id)),
          onRefused: () => refuse(true),
        };
        if (compact) {
          // The business name comes first here: someone with both names is listed under the
          // business, while the full card has the person's name as its title and the business on a
          // line of its own.
          const card = { user_id: slot_id, display_name: shoppingLabel(business_name || display_name, language, name, 'seller'), portrait_revision };
          const place = point_label && shoppingLabel(point_label, language, undefined, 'point');
          return <MetPerson key={slot_id} {...portrait} size={40} card={card} role={[does, place].filter(Boolean).join(' · ')} />;
        }
        return (
          <Card key={slot_id} userText title={name}>
            <Portrait {...portrait} sitter={{ id: slot_id, revision: portrait_revision }} label={`${peopleText(language, 'portrait')} ${name}`} size={128} />
            <Value title={t('tolvar.role')} value={does} />
            {business_name && <Value userText title={t('tolvar.seller')} value={business_name} />}
            {point_label && <Value userText title={t('tolvar.point')} value={point_label} />}
          </Card>
        );
      })}
      {next && <Button secondary title={peopleText(language, 'more')} disabled={read.loading} onPress={() => turn(next)} />}
    </Card>
  );
}
