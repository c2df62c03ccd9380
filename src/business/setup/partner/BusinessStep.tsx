/*
 * Shows the names and contacts of the business, the extra fields that the application's
 * requirements ask for, the members who can be made responsible, and the documents. What is typed
 * goes through `partner.change` into one flat set of entries, where dots in a name stand for
 * nesting, as in `responsible_user_ids.` followed by a user id. The step itself keeps nothing.
 */
import { nameIn } from '../../../runtime/answers';
import { PageTurner } from '../../../ui/business/PageTurner';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { Documents, Entry, type StepProps, Switch, Texts, useMembers, written } from './fields';

/** Who the business is, and who answers for it. */
export function BusinessStep(props: StepProps) {
  const { desk, partner, application } = props;
  const { t, language } = desk.work;
  const { entries, change } = partner;
  // One list of fields serves two places: those of kind TEXT become entries further down, those of
  // kind DOCUMENT go to `Documents`. Without requirements both come out empty and the notice about
  // the missing policy is shown.
  const { configured, fields } = application.requirements ?? {};
  // Called whether or not the members may be managed, since a hook can't depend on a condition.
  // The permission is checked where the card is drawn.
  const members = useMembers(desk);
  return (
    <>
      <Texts {...props} names={['legal_name', 'display_name', 'contact_phone', 'contact_email']} />
      <BusinessAdvanced>
        <Notice text={t('tolvar.partner.governedFields')} />
      </BusinessAdvanced>
      {!configured && <Notice tone="problem" text={t('tolvar.partner.policyMissing')} />}
      {fields
        ?.filter(({ kind }) => kind === 'TEXT')
        .map(({ key, required, ...field }) => (
          <Entry
            key={key}
            partner={partner}
            title={[nameIn(field, language), required && t('tolvar.partner.required')].filter(Boolean).join(' · ')}
            value={written(entries[`governed_fields.${key}`])}
            onChange={text => change({ [`governed_fields.${key}`]: text })}
          />
        ))}
      {desk.work.can('members_manage') && (
        <Card title={t('tolvar.partner.responsible')}>
          {members.value
            ?.filter(({ status }) => status === 'ACTIVE')
            .map(({ id, user_id, display_name }) => (
              <Switch key={id} partner={partner} title={display_name || t('tolvar.partner.employee')} name={`responsible_user_ids.${user_id}`} />
            ))}
          <PageTurner page={members} />
        </Card>
      )}
      <Documents {...props} needed={fields?.filter(({ kind }) => kind === 'DOCUMENT').map(field => ({ ...field, label: nameIn(field, language) })) ?? []} />
    </>
  );
}
