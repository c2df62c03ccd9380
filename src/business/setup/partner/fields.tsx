/*
 * Holds the pieces that the steps of an application share: texts, switches, photos of documents
 * and the pages of members. The inputs keep no values of their own; they read `partner.entries` by
 * name and write through `partner.change`, so the draft in `usePartner` is the one place for what
 * was typed. A name with a dot, such as `document_ids.a`, stands for one entry of a field that
 * holds several.
 */
import { Fragment } from 'react';
import { identity } from '../../../base/ids';
import type { Json } from '../../../base/json';
import type { PartnerApplication } from '../../../runtime/records/setup';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import type { FieldProps } from '../../../ui/controls/FieldBox';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { Value } from '../../../ui/controls/Value';
import type { TabProps } from '../../desk/index';
import { usePages } from '../../../ui/page/usePages';
import type { TextKey } from '../../../ui/words/language';
import { setupText } from '../texts';
import { type Partner, proofs } from './usePartner';

/**
 * The application is required here, so it has to be read before a step can be shown.
 */
export type StepProps = TabProps & { partner: Partner; application: PartnerApplication };

/**
 * Only these names can be given to `Texts`. `satisfies` checks that every value is a known text
 * key and still keeps the exact names, from which `Name` is made.
 */
export const titles = {
  legal_name: 'tolvar.partner.legalName',
  display_name: 'tolvar.partner.displayName',
  contact_phone: 'tolvar.partner.contactPhone',
  contact_email: 'tolvar.partner.contactEmail',
  entrance: 'tolvar.partner.entrance',
  access_instructions: 'tolvar.partner.access',
  handoff_instructions: 'tolvar.partner.handoffInstructions',
  packaging_instructions: 'tolvar.partner.packaging',
} satisfies Readonly<Record<string, TextKey>>;
type Name = keyof typeof titles;

/**
 * An entry can be any Json. The number 12 becomes '12', while true, null, lists and objects become
 * an empty string, so that a text field never shows them.
 */
export const written = (value: Json | undefined): string => (typeof value === 'string' || typeof value === 'number' ? String(value) : '');

/** One text of a step. Who may not fill it in reads what is there. */
export const Entry = ({ partner: { mayFill }, ...field }: FieldProps & { partner: Partner }) =>
  mayFill ? <Field {...field} /> : field.value ? <Value userText title={field.title} value={field.value} /> : null;

/** Plain texts of a step. What the server misses is called as its field is, which is marked. */
export function Texts({ desk: { work }, partner, application, names }: StepProps & { names: readonly Name[] }) {
  const { step, entries, change } = partner;
  // Codes are compared by their translated text and not by name. A blocker's text therefore has to
  // equal the title of its field word for word in each language; if one of them is reworded alone,
  // the field is no longer marked.
  const missing = application.steps?.[step]?.missing?.map(code => work.t(`tolvar.blocker.${String(code)}`));
  // A name that ends in `instructions` gets a field of several lines.
  return names.map(name => {
    const title = work.t(titles[name]);
    return (
      <Entry
        key={name}
        partner={partner}
        title={title}
        value={written(entries[name])}
        multiline={name.endsWith('instructions')}
        needed={missing?.includes(title)}
        onChange={text => change({ [name]: text })}
      />
    );
  });
}

/**
 * `name` is the whole name of the entry, with its dot and key. Only `true` shows as on. Switching
 * off writes false, which `together` drops from a list of chosen ones but sends as false for a
 * plain field.
 */
type SwitchProps = { partner: Partner; title: string; name: string };

/** One entry that is chosen or isn't. */
export const Switch = ({ partner: { entries, change, disabled }, title, name }: SwitchProps) => (
  <Toggle title={title} value={entries[name] === true} disabled={disabled} onChange={on => change({ [name]: on })} />
);

/**
 * `key` is the kind of document that is sent with the photo, and is compared with `document_kind`
 * later. `required` adds a notice as long as no such document is there; it doesn't hold back
 * saving.
 */
type Needed = { readonly key: string; readonly label: string; readonly required?: boolean | null | undefined };

/** Photos of papers that prove what is said in a step: only whoever fills it in sees them. */
export function Documents({ desk: { work }, partner, application, needed }: StepProps & { needed: readonly Needed[] }) {
  const { t, language } = work;
  // At revision 0 nothing has been saved yet: the buttons for photos stay disabled, and a button
  // that saves the step is shown above them.
  const { revision, disabled, mayFill, attach, save, photo } = partner;
  if (!mayFill) return null;
  // The list below has the documents of the whole application, so a kind that this step doesn't
  // name gets the general word. Each switch writes to the field of the open step: document 'a'
  // becomes `location_document_ids.a` on VENUE and `document_ids.a` on BUSINESS.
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
