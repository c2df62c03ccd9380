import { withOrWithout } from '../../../base/withOrWithout';
import { wholeBusiness } from '../../../runtime/grant';
import { domains, helperActions, type Right } from '../../../runtime/rights';
import { DetailDisclosure } from '../../../ui/business/BusinessDetails';
import { ChoiceField } from '../../../ui/business/FormFields';
import { Toggle } from '../../../ui/controls/Toggle';
import { useLanguage } from '../../../ui/words/language';
import { setupText } from '../texts';
import { type Access, helping, type JobName, jobNames, jobOf, jobs } from './access';

/** What most people are taken on for. */
const mainRights: readonly Right[] = ['offers_manage', 'fulfillment_manage', 'payments_manage'];
const otherRights = domains.filter(right => !mainRights.includes(right));

type Props = { access: Access; disabled: boolean; change: (access: Partial<Access>) => void };

/** What a member may do: a usual job, or right by right. */
export function Rights({ access, disabled, change }: Props) {
  const { t, language } = useLanguage();
  const { permissions, point, mode, actions } = access;
  const isHelper = mode === 'ASSISTED_ONBOARDING';
  const say = (job: string) => t(`tolvar.business.template.${job as JobName}`);
  const toggle = (right: Right) => (
    <Toggle
      key={right}
      title={t(`tolvar.business.permission.${right}`)}
      value={permissions.includes(right)}
      disabled={disabled || isHelper || (point !== '' && wholeBusiness.includes(right))}
      onChange={on => change({ permissions: withOrWithout(permissions, right, on) })}
    />
  );
  return (
    <>
      <ChoiceField
        title={setupText(language, 'job')}
        options={jobNames.filter(name => name !== 'MANAGER' || !point)}
        value={jobOf(access)}
        say={say}
        disabled={disabled}
        onChange={name => change(jobs[name as JobName])}
      />
      {isHelper
        ? helperActions.map(action => (
            <Toggle
              key={action}
              title={t(`tolvar.staffScope.action.${action}`)}
              value={actions.includes(action)}
              disabled={disabled}
              onChange={on => change(helping(withOrWithout(actions, action, on)))}
            />
          ))
        : mainRights.map(toggle)}
      <DetailDisclosure title={setupText(language, 'moreRights')} identity="rights">
        {(isHelper ? domains : otherRights).map(toggle)}
      </DetailDisclosure>
    </>
  );
}
