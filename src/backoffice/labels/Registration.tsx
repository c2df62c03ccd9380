/*
 * Lets a person pick one object from a paged list and registers a QR or CODE128 code for it on the
 * server. The source decides which object type is sent and which right is needed to list the
 * objects; the separate right 'codes_manage' decides whether the section appears at all. A
 * successful registration clears the choice and keeps the object's name, which is shown as a
 * confirmation until another object is chosen.
 */
import { identity } from '../../base/ids';
import { label } from '../../runtime/answers';
import { onNewestVersion } from '../../runtime/newestVersion';
import type { CodedObject } from '../../runtime/records/labels';
import { Section } from '../../ui/business/Section';
import { Button } from '../../ui/controls/Button';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { b } from '../../ui/look/business';
import { Recorded } from '../../ui/page/OutcomeNotice';
import { RecordChoice } from '../../ui/page/RecordChoice';
import type { Command } from '../../ui/page/useCommand';
import { useCursorPages } from '../../ui/page/usePages';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';

/** What can bear a code, with the right to see it. */
const kinds = {
  skus: { type: 'SKU', right: 'offers_manage' },
  locations: { type: 'LOCATION', right: 'storage_manage' },
  facilities: { type: 'FACILITY', right: 'storage_manage' },
  lots: { type: 'LOT', right: 'inventory_view' },
} as const;
/**
 * Follows the keys of the table above, so an entry added there becomes a source here and in the
 * list below.
 */
export type Source = keyof typeof kinds;
/**
 * Object.keys is typed as plain strings, hence the cast.
 */
export const sources = Object.keys(kinds) as readonly Source[];
/** Where an object that bears a code is listed. */
export const sourceOf = (type: string): Source | undefined => sources.find(source => kinds[source].type === type);

/**
 * Uses || and not ??, so an empty text falls through as well: with name '' and address 'A-3' the
 * object is called 'A-3'.
 */
const nameOf = (object: CodedObject): string => object.data?.name || object.address || object.reference || label(object);

type Props = { work: Work; command: Command; source: Source; disabled: boolean };

/** Gives goods, places and lots a code of the business's own, so that they can have a label. */
export function Registration({ work, command, source, disabled }: Props) {
  const { t } = useLanguage();
  const { business, context, can } = work;
  const { type, right } = kinds[source];
  const [open, show] = useKeyed(work.key, false);
  // The request is false while the section is closed or the right to this source is lacking. The
  // limit stands after the spread, so 30 wins over a limit in page.
  const objects = useCursorPages(
    identity(work.key, source),
    work,
    open && can(right) && ((api, page) => api.codedObjects(business, source, { ...page, limit: 30 })),
  );
  // Undefined while nothing is chosen, which disables both buttons.
  const [object] = objects.chosen;
  const [coded, tell] = useKeyed(identity(work.key, source), '');
  const register = (symbology: 'QR' | 'CODE128') => {
    if (!object || !context) return;
    void command.run(
      api =>
        onNewestVersion(api, context, expected_version =>
          api.registerCode(business, {
            object_type: type,
            object_id: object.id,
            symbology,
            expected_version,
            reason: 'EXPLICIT_INTERNAL_OBJECT_LABEL_CODE',
          }),
        ),
      // On to the next one.
      () => {
        // The confirmation shows only when no object is chosen, so the choice has to be cleared.
        // The name still comes from the object this call was made with.
        objects.choose();
        tell(nameOf(object));
      },
    );
  };
  // Stands after the hooks, since a return before them would change how many run when the right
  // comes or goes.
  if (!can('codes_manage')) return null;
  return (
    <Section title={t('labels.registerCode')} open={open} onToggle={() => show(!open)} style={b.choice} titleStyle={b.choiceText}>
      {can(right) && (
        <RecordChoice title={t(`labels.source.${source}`)} pages={objects} show={each => ({ title: nameOf(each) })} disabled={disabled} />
      )}
      <Button secondary title={t('labels.registerQR')} disabled={disabled || !object} onPress={() => register('QR')} />
      <Button secondary title={t('labels.registerBarcode')} disabled={disabled || !object} onPress={() => register('CODE128')} />
      {coded && !object && <Recorded name={coded} />}
    </Section>
  );
}
