/*
 * Edits the draft of an article: its name, size, temperature and packs. The draft belongs to the
 * caller; each change builds a new one and hands it up through onChange, and nothing is checked or
 * saved here. GeometryFields serves the article and each pack alike, and returns whatever kind of
 * draft it was given.
 */
import { ChoiceField } from '../../../ui/business/FormFields';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { Value } from '../../../ui/controls/Value';
import { DetailDisclosure } from '../../../ui/business/BusinessDetails';
import { useLanguage } from '../../../ui/words/language';
import { shoppingUnit } from '../../../ui/words/units';
import { allows, geometryKeys, mostPacks, newPack, type PackDraft, type SkuDraft, type SkuGeometryDraft, turned, turns } from './sku';

/**
 * Generic so that a pack comes back as a pack: the fields spread the old value, and its unit and
 * quantity survive a change of size.
 */
type GeometryProps<Draft> = { value: Draft; onChange: (value: Draft) => void; identity: string };

/** The size of some goods, and how they may stand. */
function GeometryFields<Draft extends SkuGeometryDraft>({ value, onChange, identity }: GeometryProps<Draft>) {
  const { t } = useLanguage();
  // The closed section sums up the sizes that are filled in, leaving out blank ones; with none at
  // all it shows the title for empty geometry.
  const typed = geometryKeys.filter(name => value[name].trim()).map(name => `${t(`wh.${name}`)}: ${value[name]}`);
  // A turn holds positions in geometryKeys: 1, 0, 2 is labelled with the second, first and third
  // measure, and has the key 102. Switching one on or off replaces the whole orientations value
  // with what turned returns.
  return (
    <DetailDisclosure
      title={t('storage.dimensions')}
      summary={typed.join(' · ') || t('storage.geometryEmptyTitle')}
      identity={identity}
      keepMounted={false}
    >
      {geometryKeys.map(name => (
        <Field key={name} number title={t(`wh.${name}`)} value={value[name]} onChange={text => onChange({ ...value, [name]: text })} />
      ))}
      <Toggle title={t('wh.stacking')} value={value.stacking} onChange={stacking => onChange({ ...value, stacking })} />
      {turns.map(turn => (
        <Toggle
          key={turn.join('')}
          title={`${t('wh.orientation')} · ${turn.map(axis => t(`wh.${geometryKeys[axis]!}`)).join(' / ')}`}
          value={allows(value, turn)}
          onChange={on => onChange({ ...value, orientations: turned(value, turn, on) })}
        />
      ))}
    </DetailDisclosure>
  );
}

/**
 * The blank entry lets the temperature stay unstated; it is worded as UNKNOWN but goes into the
 * draft as it is.
 */
const temperatures = ['', 'AMBIENT', 'CHILLED', 'FROZEN'];

type Props = { draft: SkuDraft; onChange: (draft: SkuDraft) => void; identity: string; disabled: boolean };

/** An article: what it is called, how large it is, and in what it is packed. */
export function SkuForm({ draft, onChange, identity, disabled }: Props) {
  const { t, language } = useLanguage();
  // The unit and the attributes are shown but cannot be changed in this form.
  const { unit, attributes = {}, name, packs } = draft;
  // Builds on the draft of this render, so two changes made in one handler would lose the first;
  // put them into one part instead.
  const change = (part: Partial<SkuDraft>) => onChange({ ...draft, ...part });
  // Replaces the pack at that position and keeps the others as the same objects.
  const changePack = (index: number, pack: PackDraft) => change({ packs: packs.map((old, at) => (at === index ? pack : old)) });
  // A pack is removed by object and not by content, so of two packs with equal text only the
  // pressed one goes. Numbers follow the position: with the second of three removed, the third
  // becomes number 2, and its identity now ends in 1. Adding stops once there are mostPacks of
  // them.
  return (
    <>
      <Value title={t('wh.unit')} value={shoppingUnit(unit, language)} />
      {Object.entries(attributes).map(([title, value]) => (
        <Value key={title} userText title={title} value={String(value)} />
      ))}
      <Field needed title={t('wh.productName')} value={name} onChange={text => change({ name: text })} />
      <Notice text={t('wh.optionalGeometry')} />
      <GeometryFields value={draft.geometry} onChange={geometry => change({ geometry })} identity={identity} />
      <ChoiceField
        title={t('wh.temperature')}
        options={temperatures}
        value={draft.temperature}
        say={each => t(`wh.${(each || 'UNKNOWN') as 'CHILLED'}`)}
        disabled={disabled}
        onChange={temperature => change({ temperature })}
      />
      {packs.map((pack, index) => (
        <Card key={index} title={`${t('wh.pack')} ${index + 1}`}>
          <Field title={t('wh.packUnit')} value={pack.unit} onChange={text => changePack(index, { ...pack, unit: text })} />
          <Field number title={t('wh.packQuantity')} value={pack.base_quantity} onChange={text => changePack(index, { ...pack, base_quantity: text })} />
          <GeometryFields value={pack} onChange={next => changePack(index, next)} identity={`${identity} ${index}`} />
          <Button secondary title={t('wh.removePack')} disabled={disabled} onPress={() => change({ packs: packs.filter(old => old !== pack) })} />
        </Card>
      ))}
      <Button
        secondary
        title={t('wh.addPack')}
        disabled={disabled || packs.length >= mostPacks}
        onPress={() => change({ packs: [...packs, newPack()] })}
      />
    </>
  );
}
