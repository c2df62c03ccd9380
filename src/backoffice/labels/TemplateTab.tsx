/*
 * Creates and changes label templates, and lets a person choose the one to print with.
 * useTemplateForm holds whether the form is open, which id it edits and the draft; TemplateTab
 * gets the result as a prop and draws it. Begin opens the form, change puts typed texts into the
 * draft, and save sends them, for an existing template together with the revision they are based
 * on. After a successful save the form closes and forgets its id.
 */
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { as } from '../../base/schema';
import { Created } from '../../runtime/records';
import type { LabelTemplate } from '../../runtime/records/labels';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { typedFrom } from '../../ui/business/form';
import { ChoiceField } from '../../ui/business/FormFields';
import { BusinessForm, BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { useDraft } from '../../ui/page/useDraft';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import type { Command } from '../../ui/page/useCommand';
import { Discard, Overtaken } from '../../ui/page/unsaved';
import type { Work } from '../../ui/page/Workplace';
import { zunaBusinessMessage } from '../../ui/words/businessMessage';
import { useLanguage } from '../../ui/words/language';
import { finerFields, type Measure, newTemplate, papers, sizeFields, type TemplateForm, templateOf } from './template';
import { labelPresentationText } from './texts';

/** The form of a template: of a new one, or of one in the revision that its person saw. */
export function useTemplateForm(key: string, work: Work, command: Command, templates: readonly LabelTemplate[], onSaved: (id: string) => void = () => undefined) {
  const [open, show] = useKeyed(key, false);
  // Undefined both when no template is being edited and when a new one is; only together with open
  // does it mean a new one.
  const [id, edit] = useKeyed<string | undefined>(key, undefined);
  // Looked up on every render, so that a reloaded list brings a newer revision to the draft.
  const edited = templates.find(each => each.id === id);
  // Zero when no template is found. Creating one sends no expected revision, so there the zero
  // goes nowhere.
  const revision = edited?.current_revision ?? 0;
  const record: TemplateForm = edited ? typedFrom(edited.data) : newTemplate;
  // The revision is kept in the draft beside the typed fields, so that a save names the revision
  // its texts are based on, and not simply the newest in the list.
  const draft = useDraft(work, identity('template', id), { ...record, revision });
  // Takes the revision out again: it is no field of the template and must not end up in the body
  // that templateOf makes.
  const { revision: expected_revision, ...form } = draft.values;
  return {
    open,
    show,
    isNew: open && !id,
    edited,
    form,
    draft,
    change: (fields: TemplateForm) => draft.change(fields),
    // Called without a template it clears the id, which opens the form for a new one.
    begin(template?: LabelTemplate) {
      edit(template?.id);
      show(true);
    },
    save() {
      const body = { template: templateOf(form), reason: 'EXPLICIT_LABEL_TEMPLATE_SAVE' };
      void command.run(
        api =>
          draft.sending(() =>
            id ? api.updateLabelTemplate(work.business, id, { ...body, expected_revision }) : api.createLabelTemplate(work.business, body),
          ),
        answer => {
          // An update already knows its id, whatever the answer holds. A new template has its id
          // only in the answer, and without one onSaved is not called.
          const saved = id ?? as(Created, answer)?.id;
          if (saved) onSaved(saved);
          draft.reset();
          // Counts on the server raising the revision by one: a save based on 3 is kept as 4.
          // Opening the template again before the list is reloaded then goes on from what was
          // saved. It follows the reset, which comes first for new and existing templates alike.
          if (id) draft.saved({ ...form, revision: expected_revision + 1 });
          show(false);
          edit(undefined);
        },
      );
    },
  };
}
type Form = ReturnType<typeof useTemplateForm>;

/** The templates of the business, and the one that is printed with. */
export type SavedTemplates = {
  templates: readonly LabelTemplate[];
  template: LabelTemplate | undefined;
  onChoose: (template: LabelTemplate | undefined) => void;
  disabled: boolean;
};

/**
 * Gives for example 'Small · r2', and an empty text without a template.
 */
const titleOf = (template?: LabelTemplate): string => (template ? `${String(template.data['name'])} · r${template.current_revision}` : '');

/** On which paper, and how. */
export function TemplateChoice({ templates, template, onChoose, disabled }: SavedTemplates) {
  const { t } = useLanguage();
  if (!templates.length) return null;
  // The field deals in ids only; this turns one back into its template, both for the title and for
  // the choice.
  const called = (wanted: string) => templates.find(({ id }) => id === wanted);
  return (
    <ChoiceField
      title={t('labels.templates')}
      options={templates.map(({ id }) => id)}
      value={template?.id}
      say={id => titleOf(called(id))}
      disabled={disabled}
      onChange={id => onChoose(called(id))}
    />
  );
}

type Props = SavedTemplates & { form: Form; onBack: () => void };

/** How labels look: which paper, how many on it, and how large their codes are. */
export function TemplateTab({ form: { form, change, ...editor }, onBack, ...saved }: Props) {
  const { t, language } = useLanguage();
  const { template, disabled, onChoose } = saved;
  /** The form below belongs to the template that is marked. */
  const choose = (next?: LabelTemplate) => {
    // The choice counts for printing in any case. A closed form stays closed; an open one moves to
    // the chosen template.
    onChoose(next);
    if (editor.open) editor.begin(next);
  };
  // The text is stored as it was typed, even for a number; templateOf turns the counts into
  // numbers on saving.
  const field = (name: Measure) => (
    <Field key={name} number title={t(`labels.field.${name}`)} value={form[name] ?? ''} onChange={text => change({ [name]: text })} />
  );
  // Draws one button per value, and pressing it stores the value itself, such as 'QR' for mode.
  const choice = (name: 'mode' | 'orientation', values: readonly string[]) =>
    values.map(value => (
      <Button
        key={value}
        title={t(`labels.${name}.${value}`)}
        chosen={form[name] === value}
        onPress={() => change({ [name]: value })}
      />
    ));
  const isPlain = useIsPlain();
  // Only these two papers offer a choice of orientation; ROLL and CUSTOM show no buttons for it.
  const turns = form.page === 'A4' || form.page === 'LETTER';
  // While the form is open, the marked template is the one being edited, so a new one leaves none
  // marked. Choosing a paper also sets its usual columns and rows: LETTER gives 2 and 3, over
  // whatever was typed there. Saving is held back while the draft is overtaken.
  return (
    <>
      <TemplateChoice {...saved} template={editor.open ? editor.edited : template} onChoose={choose} />
      <BusinessAdvanced>
        <Button secondary title={t('labels.newTemplate')} disabled={disabled} onPress={() => editor.begin()} />
        {template && (
          <Button secondary title={t('labels.templateSettings')} disabled={disabled} onPress={() => editor.begin(template)} />
        )}
      </BusinessAdvanced>
      {!editor.open && (
        <BusinessPrimaryAction>
          <Button title={zunaBusinessMessage(language, 'backLabels')} onPress={onBack} />
        </BusinessPrimaryAction>
      )}
      {editor.open && (
        <BusinessForm title={t('labels.templateSettings')}>
          <Overtaken
            draft={editor.draft}
            disabled={disabled}
            titles={{ name: t('labels.name'), ...Object.fromEntries([...sizeFields, ...finerFields(form.page)].map(name => [name, t(`labels.field.${name}`)])) }}
          />
          <Field title={t('labels.name')} value={form.name ?? ''} onChange={name => change({ name })} />
          <BusinessSelectField
            title={isPlain ? t('labels.paperSize') : labelPresentationText(language, 'paper')}
            value={form.page}
            options={Object.keys(papers).map(page => ({
              value: page,
              label: `${t(`labels.page.${page}`)} · ${t(`labels.orientation.${form.orientation}`)}`,
            }))}
            placeholder={t('labels.paperSize')}
            onChange={page => change({ page, ...papers[page ?? ''] })}
          />
          <BusinessAdvanced>
            {choice('mode', ['BARCODE', 'QR', 'BOTH'])}
            {turns && choice('orientation', ['PORTRAIT', 'LANDSCAPE'])}
          </BusinessAdvanced>
          <View style={!isPlain && styles.pairs}>
            {sizeFields.map(name => (
              <View key={name} style={!isPlain && styles.half}>
                {field(name)}
              </View>
            ))}
          </View>
          <Toggle
            title={t('labels.cutGuides')}
            value={form.cut_guides === 'true'}
            onChange={value => change({ cut_guides: String(value) })}
          />
          <BusinessDetails title={labelPresentationText(language, 'layout')} identity={editor.isNew}>
            {finerFields(form.page).map(field)}
          </BusinessDetails>
          <BusinessAdvanced>
            <Notice text={t('labels.manufacturerSize')} />
          </BusinessAdvanced>
          <Discard draft={editor.draft} disabled={disabled} />
          <BusinessPrimaryAction intent={identity(form)}>
            <Button title={t('labels.saveTemplate')} disabled={disabled || editor.draft.overtaken} onPress={editor.save} />
          </BusinessPrimaryAction>
        </BusinessForm>
      )}
    </>
  );
}

/**
 * Two fields fit side by side from a width of 292 (140 + 12 + 140), and three from 444; on less
 * than 292 each takes a row. Growing fills what is left of a row.
 */
const styles = StyleSheet.create({
  pairs: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', columnGap: 12 },
  half: { flexGrow: 1, flexBasis: 140 },
});
