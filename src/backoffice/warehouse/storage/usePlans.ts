import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import type { JsonObject } from '../../../base/json';
import type { TolvarAPI } from '../../../runtime/api';
import type { StorageLocation, StoragePlanPreview } from '../../../runtime/records/storage';
import { useChecked } from '../../../ui/page/useChecked';
import type { Command } from '../../../ui/page/useCommand';
import type { Work } from '../../../ui/page/Workplace';
import type { Write } from '../writer';
import { type RangeDraft, rangeShape } from './axes';

type Section = { readonly source: StorageLocation; readonly prefix: string };
type Given = { scope: string; work: Work; command: Command; write: Write; facility: string | undefined };
type Drafts = { range: RangeDraft; section: Section | undefined; parent: string | null };

/** Both kinds of plan: where they are checked and made, and under which name they are sent. */
const kinds = {
  range: { preview: 'range-preview', create: 'ranges' },
  section: { preview: 'section-preview', create: 'sections' },
} as const;
type Kind = keyof typeof kinds;

/** What a preview is about, whatever else has happened in the business since. */
const outcome = ({ nodes, can_create }: StoragePlanPreview) => JSON.stringify([nodes, can_create]);

/** Plans for many places at once, each checked by the server and then made exactly so. */
export function usePlans({ scope, work, command, write, facility }: Given, { range, section, parent }: Drafts) {
  const { business } = work;
  const shape = {
    range: () => rangeShape(range, parent),
    section: (): JsonObject => ({
      source_location_id: section?.source.id ?? null,
      source_revision: section?.source.current_revision ?? null,
      new_prefix: section?.prefix ?? '',
      separator: range.separator,
      parent_id: parent,
    }),
  };
  const read = (kind: Kind) => (api: TolvarAPI) => api.previewPlaces(business, facility ?? '', kinds[kind].preview, shape[kind]());
  const checks = {
    range: useChecked(identity(scope, facility, 'range'), command, facility && { range, parent }, read('range')),
    section: useChecked(identity(scope, facility, 'section'), command, facility && section && { section, parent, by: range.separator }, read('section')),
  };
  const kind = checks.section.current ? 'section' : 'range';
  const current = checks[kind].current;
  const forget = () => Object.values(checks).forEach(check => check.forget());
  return {
    preview: current?.answer,
    isCopy: kind === 'section',
    /** One plan is looked at at a time. */
    check(next: Kind) {
      forget();
      void checks[next].ask();
    },
    create() {
      if (!current || !facility) return;
      const { answer } = current;
      void write(async (api, { expected_version, reason }) => {
        // Whatever was sold since has made another version, and perhaps nothing else: that is looked at again silently.
        const newest = answer.expected_version === expected_version ? answer : await read(kind)(api);
        ensure(outcome(newest) === outcome(answer), 'STORAGE_PREVIEW_STALE');
        const { preview_hash } = newest;
        await api.facilityAction(business, facility, kinds[kind].create, {
          expected_version: newest.expected_version,
          preview_hash,
          [kind]: shape[kind](),
          reason,
        });
      }, forget);
    },
  };
}
