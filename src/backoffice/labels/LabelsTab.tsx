/*
 * Lets a person choose the codes, prices, public places, template, copies and start slot that make
 * up a print. Those choices live in the Selection passed in; only the search text is kept here.
 * LabelsTab merges the loaded page of codes with those chosen elsewhere, ShelfPrice adds a price
 * field below a chosen code, and PublicPlaces adds places that count towards the same limit. The
 * result leaves as `selection.body`, which the main action has checked through `onCheck`.
 */
import { Fragment, useEffect, useEffectEvent, useState } from 'react';
import { identity } from '../../base/ids';
import { deviceTimeZone } from '../../platform/clock';
import type { LabelCode } from '../../runtime/records/labels';
import { InlineSearch } from '../../ui/business/BusinessSearch';
import { ChoiceField } from '../../ui/business/FormFields';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessEmptyState, BusinessForm, BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessPrimaryAction, useBusinessOptions } from '../../ui/page/BusinessFrame';
import { RecordChoice } from '../../ui/page/RecordChoice';
import type { Command } from '../../ui/page/useCommand';
import type { Work } from '../../ui/page/Workplace';
import { businessDate } from '../../ui/words/dates';
import { useLanguage } from '../../ui/words/language';
import { unitPrice } from '../../ui/words/money';
import { businessLayoutText } from '../../ui/words/layoutText';
import { publicLocationText } from '../../ui/words/publicLocation';
import { Registration, type Source, sourceOf, sources } from './Registration';
import { type SavedTemplates, TemplateChoice } from './TemplateTab';
import { labelPresentationText, labelText } from './texts';
import { mostPlaces, mostTargets, type Selection } from './useSelection';

type PriceProps = { code: LabelCode; selection: Selection; disabled: boolean };

/**
 * The choice field works with strings, so no price needs a value of its own. It is turned back
 * into undefined before it reaches the selection.
 */
const withoutPrice = 'none';

/** The price that may stand beside a code. It is frozen with the labels. */
function ShelfPrice({ code, selection: { priceOf, setPrice }, disabled }: PriceProps) {
  const { t, language } = useLanguage();
  const { id, name, price_choices } = code;
  // Keyed by id for the lookup in `say`, and kept in the order of the answer. Missing choices give
  // an empty map.
  const offers = new Map(price_choices?.map(offer => [offer.id, offer]));
  // A code without offers gets no field at all, rather than one whose sole option is to have no
  // price.
  if (!offers.size) return null;
  const say = (wanted: string) => {
    const offer = offers.get(wanted);
    // The revision is shown with the price, as in `r1`, so a person can tell which state of the
    // offer is meant. Whatever is not among the offers, `none` included, reads as no price.
    return offer ? `${unitPrice(offer.amount, { currency_code: offer.currency, unit: offer.unit }, language)} · r${offer.revision}` : t('labels.noShelfPrice');
  };
  // `priceOf` takes the whole code while `setPrice` needs only its id. When it gives undefined,
  // the field stands on no price.
  return (
    <ChoiceField
      title={`${name} · ${t('labels.shelfPrice')}`}
      options={[withoutPrice, ...offers.keys()]}
      value={priceOf(code) ?? withoutPrice}
      say={say}
      disabled={disabled}
      onChange={offer => setPrice(id, offer === withoutPrice ? undefined : offer)}
    />
  );
}

/** The public places of the market around: labels that only help people to find their way. */
function PublicPlaces({ selection: { places, codes, lookAtPlaces }, disabled }: { selection: Selection; disabled: boolean }) {
  // Codes and places draw on one limit. The places may reach `mostPlaces`, or what the chosen
  // codes have left of `mostTargets` if that is less, so choosing more codes can lower the number
  // of places.
  const { language } = useLanguage();
  // Outside a frame with business options there is nothing to unfold, so the section counts as
  // open and its places are loaded.
  const isOpen = useBusinessOptions()?.open ?? true;
  // An effect event sees the latest `lookAtPlaces` without being a dependency. Listed as one, a
  // function made anew on each render would run the effect again each time.
  const look = useEffectEvent(lookAtPlaces);
  useEffect(() => {
    // Places are asked for only once the section is open, and again whenever it is reopened.
    if (isOpen) look();
  }, [isOpen]);
  const say = (key: string) => publicLocationText(language, key);
  return (
    <Card title={say('publicLabels')}>
      <Notice text={say('qrOnly')} />
      <Notice text={say('guidance')} />
      {places.failure !== undefined && <Notice tone="problem" text={say('error')} />}
      {places.answer?.server_as_of && <Value userText title={places.answer.market} value={businessDate(places.answer.server_as_of, language, deviceTimeZone())} />}
      <RecordChoice
        title={say('publicLabels')}
        pages={places}
        show={({ title }) => ({ title })}
        most={Math.min(mostPlaces, mostTargets - codes.chosen.length)}
        disabled={disabled}
      />
      <Value title={say('selected')} value={places.chosen.length} />
      <Button secondary title={say('clear')} disabled={disabled || !places.chosen.length} onPress={() => places.choose()} />
    </Card>
  );
}

/**
 * `templates` carries the list, the chosen template and its handlers in one piece, to be spread
 * into TemplateChoice.
 */
type Props = {
  work: Work;
  command: Command;
  selection: Selection;
  templates: SavedTemplates;
  source: Source;
  onSource: (source: Source) => void;
  disabled: boolean;
  /**
   * Offered only while there is a template to check with. When `onNewTemplate` is given, creating
   * a template takes the place of the main action.
   */
  onCheck: () => void;
  /** There is no template yet: begins one. */
  onNewTemplate: (() => void) | undefined;
};

/** Chooses what is printed, and how often. */
export function LabelsTab({ work, command, selection, templates, source, onSource, disabled, onCheck, onNewTemplate }: Props) {
  const { t, language } = useLanguage();
  // `isFull` blocks only rows that are not chosen. Chosen ones can still be pressed, otherwise a
  // full selection could not be reduced.
  const { codes, count, isFull, copies, start } = selection;
  // The search narrows the loaded page and asks the server for nothing, which is why `onSearch`
  // does nothing below.
  const [text, type] = useState('');
  const say = (key: 'whatPrint' | 'searchLabels' | 'nothingSelected' | 'selectLabels') => businessLayoutText(language, key);
  // Both sides are lowered by the rules of the current language, so `di` finds `Dill`. Only the
  // name is searched, not the raw code.
  const isNamed = ({ name }: LabelCode) => name.toLocaleLowerCase(language).includes(text.toLocaleLowerCase(language));
  // Gives 0 for the wanted source and 1 for another, so subtracting two of them sorts the wanted
  // codes first. The sort is stable, which keeps the order of the answer within each group. A type
  // that belongs to no known source counts as wanted and is not pushed back.
  const isOther = ({ object_type }: LabelCode) => Number((sourceOf(object_type) ?? source) !== source);
  // Codes of all kinds come page by page: those that are wanted stand first.
  const shown = codes.value?.filter(isNamed).toSorted((one, other) => isOther(one) - isOther(other)) ?? [];
  // What was chosen among others, or another day, is printed too.
  const elsewhere = codes.chosen.filter(code => !shown.includes(code));
  // `useIsPlain` is called inside this markup and is a hook, so no early return may be put above
  // it. A check can be started only with a body and while `needsQR` is unset; the notice above the
  // action tells of the latter.
  return (
    <>
      {onNewTemplate && <Notice text={labelText(language, 'noTemplate')} />}
      <BusinessSelectField
        title={say('whatPrint')}
        value={source}
        options={sources.map(each => ({ value: each, label: t(`labels.source.${each}`) }))}
        onChange={onSource}
        identity={work.key}
      />
      {useIsPlain() ? (
        <Field title={say('searchLabels')} value={text} onChange={type} />
      ) : (
        <InlineSearch label={say('searchLabels')} value={text} onChange={type} onSearch={() => undefined} />
      )}
      <BusinessAdvanced>
        <Notice text={t('labels.partial')} />
        <Notice text={t('labels.priceChoicesPartial')} />
      </BusinessAdvanced>
      {count === 0 && <BusinessEmptyState icon="tag" title={say('nothingSelected')} detail={say('selectLabels')} />}
      <Registration work={work} command={command} source={source} disabled={disabled} />
      <BusinessForm title={t('labels.select')}>
        {codes.value && !shown.length && <Notice text={t(codes.next ? 'labels.partial' : 'tolvar.empty')} />}
        <Options many title={say('whatPrint')}>
          {[...elsewhere, ...shown].map(code => {
            // Compared by id, so a code counts as chosen even if the selection holds another
            // object for it.
            const chosen = codes.chosen.some(({ id }) => id === code.id);
            // A type without a known source is shown by its raw name.
            const kind = sourceOf(code.object_type);
            // The price field follows its own row directly and exists only while the code is
            // chosen. The fragment carries the key because the two have no element around them.
            return (
              <Fragment key={code.id}>
                <OptionRow
                  many
                  title={code.name}
                  detail={[kind ? t(`labels.source.${kind}`) : code.object_type, code.symbology, code.raw_code].join(' · ')}
                  chosen={chosen}
                  disabled={disabled || (isFull && !chosen)}
                  onPress={() => codes.toggle(code)}
                />
                {chosen && <ShelfPrice code={code} selection={selection} disabled={disabled} />}
              </Fragment>
            );
          })}
        </Options>
        <PageTurner page={codes} />
      </BusinessForm>
      <BusinessAdvanced>
        <Value title={t('labels.selected')} value={codes.chosen.length} />
        {work.point?.market_id && <PublicPlaces selection={selection} disabled={disabled} />}
      </BusinessAdvanced>
      <TemplateChoice {...templates} />
      <Field number title={t('labels.copies')} value={copies} onChange={selection.setCopies} />
      <BusinessAdvanced>
        <Field number title={t('labels.startSlot')} value={start} onChange={selection.setStart} />
      </BusinessAdvanced>
      {selection.needsQR && <Notice text={publicLocationText(language, 'qrOnly')} />}
      {onNewTemplate ? (
        <BusinessPrimaryAction>
          <Button title={t('labels.newTemplate')} disabled={disabled} onPress={onNewTemplate} />
        </BusinessPrimaryAction>
      ) : (
        <BusinessPrimaryAction title={labelPresentationText(language, 'checkPrinting')} intent={identity(selection.body)}>
          <Button title={t('labels.preview')} disabled={disabled || !selection.body || selection.needsQR} onPress={onCheck} />
        </BusinessPrimaryAction>
      )}
    </>
  );
}
