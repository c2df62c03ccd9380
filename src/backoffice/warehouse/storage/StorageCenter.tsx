import { useEffect, useEffectEvent } from 'react';
import { identity } from '../../../base/ids';
import { BusinessDetails } from '../../../ui/business/BusinessDetails';
import { Button } from '../../../ui/controls/Button';
import { Notice } from '../../../ui/controls/Notice';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced, BusinessFrame, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { useLeaving } from '../../../ui/page/leaveGuard';
import { Recorded } from '../../../ui/page/OutcomeNotice';
import type { ScreenProps } from '../../../ui/page/place';
import { SyncNotice } from '../../../ui/page/SyncNotice';
import { onEnd } from '../../../ui/page/useCommand';
import { WorkplaceChoice } from '../../../ui/page/WorkplaceChoice';
import { zunaBusinessMessage } from '../../../ui/words/businessMessage';
import { businessLayoutText } from '../../../ui/words/layoutText';
import { FacilityForm } from './FacilityForm';
import { LocationForm } from './LocationForm';
import { Publication } from './Publication';
import { StorageGeometryEditor } from './StorageGeometryEditor';
import { Facilities, FacilityChoice, Plan } from './Summary';
import { useStorage } from './useStorage';

/** Each under the name by which the menu opens it. */
const modes = { summary: 'storage.schema', location: 'storage.newLocation', geometry: 'storage.geometry' } as const;
type Mode = keyof typeof modes;
const modeNames = Object.keys(modes) as readonly Mode[];
const before = { location: 'summary', geometry: 'location' } as const;

/** Where a business keeps its goods: its facilities, and every place in them. Nothing here makes or moves stock. */
export function StorageCenter({ back }: ScreenProps) {
  const storage = useStorage();
  const { work, command, allowed, schema, facility, scope, form, place, places, plans, disabled } = storage;
  const { key, t, language, context, assisted } = work;
  const [mode, go] = useKeyed<Mode>(key, 'summary');
  const view = identity(scope, mode, form !== undefined);
  const [recorded, tell] = useKeyed(view, '');
  const forget = useEffectEvent(() => tell(''));
  // Who goes on has read it.
  useEffect(() => onEnd(forget), []);
  const { registerLeaveGuard, leave } = useLeaving();
  const isDrafted = places.some(({ status }) => status === 'DRAFT');
  const goBack = () => {
    if (form) storage.fill(undefined);
    else if (mode === 'summary') back();
    else go(before[mode]);
  };
  return (
    <BusinessFrame
      {...work.frame(command, schema)}
      title={mode === 'summary' ? t('storage.title') : businessLayoutText(language, mode)}
      summary={facility?.data.name ?? context?.name}
      pageKey={view}
      back={() => leave(goBack)}
    >
      <SyncNotice state={work.sync} />
      {assisted && <Notice text={t('storage.helperDraftBoundary')} />}
      {mode === 'summary' && !form && (
        <BusinessAdvanced>
          <BusinessDetails title={zunaBusinessMessage(language, 'storageGeometry')} identity={key}>
            <Notice text={t('storage.boundary')} />
          </BusinessDetails>
          <WorkplaceChoice work={work} pointTitle={t('storage.point')} disabled={command.busy} />
        </BusinessAdvanced>
      )}
      {allowed && facility && !form && (
        <BusinessAdvanced>
          {modeNames.map(each => (
            <Button key={each} title={t(modes[each])} chosen={each === mode} onPress={() => go(each)} />
          ))}
        </BusinessAdvanced>
      )}
      {context && !allowed && <Notice tone="problem" text={t('storage.permission')} />}
      {allowed && mode === 'summary' && form && <FacilityForm storage={storage} draft={form} register={registerLeaveGuard} />}
      {allowed && mode === 'summary' && !form && (
        <>
          <Facilities storage={storage} onPlaces={() => go('location')} />
          <Plan storage={storage} />
        </>
      )}
      {recorded && !place.address && <Recorded key={recorded} name={recorded} />}
      {allowed && mode === 'location' && <FacilityChoice storage={storage} />}
      {allowed && facility && mode === 'location' && (
        <LocationForm storage={storage} facility={facility} onConditions={() => go('geometry')} onRecorded={tell} />
      )}
      {allowed && mode === 'geometry' && (
        <>
          <StorageGeometryEditor
            work={work}
            facility={facility?.id}
            title={zunaBusinessMessage(language, 'storageGeometry')}
            value={place.geometry}
            onChange={geometry => storage.fillPlace({ ...place, geometry })}
            inPlace
            disabled={disabled}
          />
          <BusinessPrimaryAction>
            <Button title={t('storage.backToLocation')} onPress={() => go('location')} />
          </BusinessPrimaryAction>
        </>
      )}
      {allowed && storage.mayPublish && !form && (
        // Nothing can be put into a place before that.
        <BusinessAdvanced active={!isDrafted}>
          <Publication storage={storage} explained={isDrafted && (mode === 'location' || plans.preview !== undefined)} onRecorded={tell} />
        </BusinessAdvanced>
      )}
    </BusinessFrame>
  );
}
