/*
 * Loads the members of the business page by page and offers a button for each one who may prepare
 * orders at the given point. Pressing it only passes the membership's id to onSelect; making the
 * offer is left to the caller.
 */
import { identity } from '../../../base/ids';
import type { Membership } from '../../../runtime/records';
import { grants } from '../../../runtime/rights';
import { PageTurner } from '../../../ui/business/PageTurner';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { usePages } from '../../../ui/page/usePages';
import type { Work } from '../../../ui/page/Workplace';

type Props = {
  work: Work;
  /** The point of the order. */
  point: string;
  disabled: boolean;
  onSelect: (membership: string) => void;
};

/**
 * All three must hold: the plain MEMBER role, a grant that is not for ASSISTED_ONBOARDING, and
 * fulfillment_manage at this very point.
 */
const isEligible = (member: Membership, point: string): boolean =>
  member.role === 'MEMBER' &&
  member.grant_scope?.mode !== 'ASSISTED_ONBOARDING' &&
  grants(member, 'fulfillment_manage', { id: point });

/** Offers the preparation of an order to one of the employees who may do it at its point. */
export function StaffAssignmentChooser({ work, point, disabled, onSelect }: Props) {
  const { t, business } = work;
  const staff = usePages(identity(work.key, point), work, (api, page) => api.businessMembers(business, page));
  // Filters the page at hand, so a page may offer fewer people than it holds, or none. It is
  // undefined until a page has loaded, which keeps the empty notice from showing too early.
  const eligible = staff.value?.filter(member => isEligible(member, point));
  return (
    <Card title={t('tolvar.work.chooseEmployee')}>
      <Notice text={t('tolvar.partner.staffFinancing')} />
      {staff.failure !== undefined && <Notice tone="problem" text={t('tolvar.recovery')} />}
      {eligible?.map(({ id, display_name }) => (
        <Button
          key={id}
          userText
          title={display_name || t('tolvar.partner.employee')}
          disabled={disabled || staff.turning}
          onPress={() => onSelect(id)}
        />
      ))}
      {eligible?.length === 0 && <Notice text={t('tolvar.empty')} />}
      <PageTurner page={staff} disabled={disabled} />
    </Card>
  );
}
