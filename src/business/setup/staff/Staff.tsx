import { identity } from '../../../base/ids';
import type { Membership } from '../../../runtime/records';
import { PageTurner } from '../../../ui/business/PageTurner';
import { BusinessActionRow } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Notice } from '../../../ui/controls/Notice';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { TabPage, type TabProps } from '../../desk/index';
import { useDraft } from '../../../ui/page/useDraft';
import { usePages } from '../../../ui/page/usePages';
import { businessCopy, stateText } from '../../../ui/words/labels';
import { setupText } from '../texts';
import { accessOf, filledFor, jobOf } from './access';
import { MemberAccess } from './MemberAccess';

/** The people who work for a business, and what each of them may do. */
export function Staff({ desk }: TabProps) {
  const { work } = desk;
  const { t, language, business, key } = work;
  const members = usePages(key, work, (api, page) => api.businessMembers(business, page));
  const [member] = members.chosen;
  const [inviting, invite] = useKeyed(key, false);
  const draft = useDraft(work, identity('member', member?.id), filledFor(member));

  if (member || inviting) {
    const close = () => {
      members.choose();
      invite(false);
    };
    return <MemberAccess key={member?.id} desk={desk} member={member} draft={draft} close={close} />;
  }

  const rightsOf = (row: Membership): string => {
    if (row.role === 'OWNER') return businessCopy(language, 'OWNER');
    const job = jobOf(accessOf(row));
    return job ? t(`tolvar.business.template.${job}`) : t('tolvar.staffScope.STAFF');
  };
  const stateOf = (row: Membership) => (row.status === 'INVITED' ? setupText(language, 'invited') : stateText(row.status, language, t));
  return (
    <TabPage desk={desk} reads={[members]}>
      {members.value?.length === 0 && <Notice text={setupText(language, 'nobody')} />}
      {members.value?.map(row => (
        <BusinessActionRow
          key={row.id}
          icon="user-round"
          title={row.display_name || t('tolvar.business.staff')}
          detail={row.status === 'ACTIVE' ? rightsOf(row) : stateOf(row)}
          onPress={() => members.choose(row)}
        />
      ))}
      <PageTurner page={members} />
      <BusinessAdvanced>
        <Notice text={t('tolvar.business.staffBoundary')} />
      </BusinessAdvanced>
      <BusinessPrimaryAction intent={key}>
        <Button title={t('tolvar.business.invite')} onPress={() => invite(true)} />
      </BusinessPrimaryAction>
    </TabPage>
  );
}
