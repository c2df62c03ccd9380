import { Fragment } from 'react';
import { identity } from '../../../base/ids';
import type { Json } from '../../../base/json';
import type { PartnerApplication } from '../../../runtime/records/setup';
import type { Form } from '../../../ui/business/form';
import { FormFields } from '../../../ui/business/FormFields';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import type { TabProps } from '../../desk/index';
import { usePages } from '../../../ui/page/usePages';
import type { TextKey } from '../../../ui/words/language';
import { setupText } from '../texts';
import { type Partner, proofs } from './usePartner';

export type StepProps = TabProps & { partner: Partner; application: PartnerApplication };

const form = {
  legal_name: { input: 'text' },
  display_name: { input: 'text' },
  contact_phone: { input: 'text' },
  contact_email: { input: 'text' },
  entrance: { input: 'text' },
  access_instructions: { input: 'lines' },
  handoff_instructions: { input: 'lines' },
  packaging_instructions: { input: 'lines' },
} satisfies Form;
type Name = keyof typeof form;

export const titles: Readonly<Record<Name, TextKey>> = {
  legal_name: 'tolvar.partner.legalName',
  display_name: 'tolvar.partner.displayName',
  contact_phone: 'tolvar.partner.contactPhone',
  contact_email: 'tolvar.partner.contactEmail',
  entrance: 'tolvar.partner.entrance',
  access_instructions: 'tolvar.partner.access',
  handoff_instructions: 'tolvar.partner.handoffInstructions',
  packaging_instructions: 'tolvar.partner.packaging',
};

export const written = (value: Json | undefined): string => (typeof value === 'string' || typeof value === 'number' ? String(value) : '');

/** Plain texts of a step. What the server misses is called as its field is, which is marked. */
export function Texts({ desk: { work }, partner: { step, entries, change }, application, names }: StepProps & { names: readonly Name[] }) {
  const missing = application.steps?.[step]?.missing?.map(code => work.t(`tolvar.blocker.${String(code)}`));
  return (
    <FormFields
      form={form}
      names={names}
      typed={Object.fromEntries(names.map(name => [name, written(entries[name])]))}
      say={name => work.t(titles[name as Name])}
      look={name => ({ needed: missing?.includes(work.t(titles[name])) })}
      onChange={(name, text) => change({ [name]: text })}
    />
  );
}

type SwitchProps = { partner: Partner; title: string; name: string };

/** One entry that is chosen or isn't. */
export const Switch = ({ partner: { entries, change, disabled }, title, name }: SwitchProps) => (
  <Toggle title={title} value={entries[name] === true} disabled={disabled} onChange={on => change({ [name]: on })} />
);

type Needed = { readonly key: string; readonly label: string; readonly required?: boolean | null | undefined };

/** Photos of papers that prove what is said in a step. */
export function Documents({ desk: { work }, partner, application, needed }: StepProps & { needed: readonly Needed[] }) {
  const { t, language } = work;
  const { revision, disabled, attach, save, photo } = partner;
  const labelOf = (kind: string | null | undefined) => needed.find(({ key }) => key === kind)?.label ?? t('tolvar.partner.document');
  return (
    <Card title={t('tolvar.partner.document')}>
      <Notice text={t(revision ? 'tolvar.partner.privateEvidence' : 'tolvar.partner.saveBeforeEvidence')} />
      {revision === 0 && <Button title={t('tolvar.partner.saveStep')} disabled={disabled} onPress={() => void save()} />}
      {needed.map(({ key, label, required }) => (
        <Fragment key={key}>
          {required && !application.documents?.some(({ document_kind }) => document_kind === key) && (
            <Notice text={`${label} · ${t('tolvar.partner.required')}`} />
          )}
          <Button
            secondary
            title={`${t('tolvar.partner.attach')} · ${label}`}
            disabled={disabled || revision === 0}
            onPress={() => void attach(key)}
          />
        </Fragment>
      ))}
      {photo && <Notice tone="problem" text={setupText(language, photo)} />}
      {application.documents?.map(({ id, document_kind }, index) => (
        <Switch key={id} partner={partner} title={`${index + 1}. ${labelOf(document_kind)} · ${t('tolvar.partner.includeEvidence')}`} name={`${proofs[partner.step]}.${id}`} />
      ))}
    </Card>
  );
}

/** A page of the people of a business, of whom some can be chosen. */
export const useMembers = ({ work }: TabProps['desk']) =>
  usePages(identity(work.key, 'members'), work, work.can('members_manage') && ((api, page) => api.businessMembers(work.business, page)));
