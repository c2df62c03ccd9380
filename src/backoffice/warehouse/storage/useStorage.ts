import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useOwner } from '../../../ui/hooks/useOwner';
import { useAwaited } from '../../../ui/page/useAwaited';
import { useCommand } from '../../../ui/page/useCommand';
import { useCursorPages } from '../../../ui/page/usePages';
import { useRead } from '../../../ui/page/useRead';
import { useRepeated, useUnfinished } from '../../../ui/page/useUnfinished';
import { useFollowedWarehouse, useWorkplace } from '../../../ui/page/Workplace';
import { writer } from '../writer';
import { newRange } from './axes';
import { type FacilityDraft, type LocationDraft, newLocation } from './drafts';
import { usePlans } from './usePlans';

const mostPlaces = 2000;

/** The facilities of a business, one of them with all its places, and what is being typed about them. */
export function useStorage() {
  const work = useWorkplace();
  const { key, business, context, can, may, assisted } = work;
  const command = useAwaited(useCommand(key, work, work.refresh));
  const allowed = context !== undefined && can('storage_manage') && may('STORAGE_DRAFT');
  const [reason, explain, endReason] = useRepeated(work, key, 'why storage changes', '');
  const write = writer(work, command, useOwner(), reason, [endReason]);

  const facilities = useCursorPages(key, work, allowed && ((api, { after: cursor }) => api.storageFacilities(business, { cursor, limit: 30 })));
  const [chosen] = facilities.chosen;
  useFollowedWarehouse(work, chosen?.id);
  const scope = identity(key, chosen?.id);
  const schema = useRead(
    scope,
    work,
    allowed &&
      chosen &&
      (async api => {
        const found = await api.storageSchema(business, chosen.id);
        const isOurs = found.facility.id === chosen.id && found.facility.business_id === business;
        ensure(isOurs && found.items.length <= mostPlaces, 'STORAGE_SCHEMA_READBACK_INVALID');
        return found;
      }),
  );
  const { facility, items: places = [] } = schema.value ?? {};

  const [selectedId, select] = useKeyed<string | undefined>(scope, undefined);
  const selected = places.find(({ id }) => id === selectedId);
  const [within, setParent] = useKeyed<string | null>(scope, null);
  // Nothing more can stand in a place that was closed meanwhile.
  const parent = places.some(({ id, status }) => id === within && status !== 'ARCHIVED') ? within : null;
  const [form, fill, theForm] = useUnfinished<FacilityDraft | undefined>(work, identity('facility', chosen?.id), undefined);
  const [place, fillPlace, thePlace] = useUnfinished<LocationDraft>(work, identity('place', chosen?.id), newLocation);
  const [range, plan] = useUnfinished(work, 'range of places', newRange);
  const [copyPrefix, setCopyPrefix] = useUnfinished(work, 'copied places', '');
  const section = selected && { source: selected, prefix: copyPrefix };
  const plans = usePlans({ scope, work, command, write, facility: facility?.id }, { range, section, parent });

  const disabled = !allowed || command.busy || command.pending;
  return {
    work,
    command,
    write,
    allowed,
    disabled,
    /** What stands here is from before the last save: whoever edited that would undo it. */
    isOld: command.outdates(schema),
    /** Somebody has said why. */
    mayWrite: !disabled && reason.trim() !== '',
    mayPublish: !assisted && can('storage_publish'),
    reason,
    explain,
    facilities,
    scope,
    schema,
    facility,
    places,
    selected,
    select,
    parent,
    setParent,
    form,
    fill,
    theForm,
    place,
    thePlace,
    fillPlace,
    range,
    plan,
    copyPrefix,
    setCopyPrefix,
    plans,
  };
}

export type Storage = ReturnType<typeof useStorage>;
