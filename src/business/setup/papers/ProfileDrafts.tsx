/*
 * Lets a business prepare a new name and description as a paper, and lets that paper be saved,
 * applied or withdrawn as long as it is a draft. `kind` tells `usePapers` how such papers are read
 * and filled in, and the id that comes back decides between the list and the open paper. The
 * business is read here as well, because its values begin a new paper and its revision goes along
 * when one is saved or applied. Each write names the revisions it expects.
 */
import type { Business } from '../../../runtime/records';
import { ProfileDraft } from '../../../runtime/records/setup';
import { type Form, sent } from '../../../ui/business/form';
import { FormFields } from '../../../ui/business/FormFields';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import type { TabProps } from '../../desk/index';
import { useRead } from '../../../ui/page/useRead';
import type { TextKey } from '../../../ui/words/language';
import { PaperList, PaperPage } from './Papers';
import { type Kind, usePapers } from './usePapers';

const profile = {
  name: { input: 'text', needed: true },
  description: { input: 'lines', send: 'null when blank' },
} satisfies Form;
type Profile = Readonly<Record<keyof typeof profile, string>>;
const names = ['name', 'description'] as const;
const titles = { name: 'tolvar.businessName', description: 'tolvar.businessDescription' } as const;

const profileOf = (record: { readonly name: string; readonly description?: string | null | undefined } | undefined): Profile => ({
  name: record?.name ?? '',
  description: record?.description ?? '',
});

const kind = (business: Business | undefined): Kind<ProfileDraft, Profile> => ({
  name: 'profile',
  record: ProfileDraft,
  list: (api, id, page) => api.profileDrafts(id, page),
  one: (api, id, draft) => api.profileDraft(id, draft),
  history: (api, id, draft, page) => api.profileDraftHistory(id, draft, page),
  // An existing paper is filled in from its own data, a new one from the business as it stands, so
  // editing begins with the current text. While the business is unknown, both fields are empty.
  valuesOf: draft => profileOf(draft ? draft.data : business),
  basis: business?.current_revision,
});

/**
 * A blank part is dropped together with its separator: "Tea" with no description gives "Tea", with
 * "Green and black" it gives "Tea · Green and black".
 */
const inLine = ({ name, description }: Profile) => [name, description].filter(Boolean).join(' · ');

/** What a business is called and how it is described: prepared by a helper or the owner, and put in force by the owner. */
export function ProfileDrafts({ desk }: TabProps) {
  const { work } = desk;
  const { t, business, actor, assisted, key } = work;
  const now = useRead(key, work, api => api.business(business));
  const current = now.value ?? desk.business;
  const papers = usePapers(desk, kind(current));
  const { id, paper, draft, write } = papers;
  const say = (state: string | null | undefined) => t(`tolvar.status.${state}` as TextKey);

  // Hooks have to stay above this return, or their order would change once a paper is opened. A
  // newly started paper has an id before it is saved, so it gets past here with `paper` undefined.
  if (!id)
    return (
      <PaperList
        desk={desk}
        papers={papers}
        help={t('tolvar.profile.help')}
        create={t('tolvar.profile.new')}
        canCreate={current !== undefined}
        show={({ data, state }) => ({ title: data.name, detail: say(state) })}
      />
    );

  const { revision, ...values } = draft.values;
  // The draft of a new paper carries the revision of the business, given as `basis`. With the
  // business at 7 that would be 7, which is no revision of the paper, so 0 is sent until there is
  // a record.
  const expected_revision = paper ? revision : 0;
  const revised = { expected_revision, expected_business_revision: current?.current_revision ?? 0 };
  const { state = 'DRAFT', data } = paper ?? {};
  const isOpen = state === 'DRAFT';
  // A draft written on business revision 4 is stale once the business is at 5: it can no longer be
  // applied, but still be saved or withdrawn. A new paper has no `data` and so is never stale.
  const isStale = isOpen && data !== undefined && data.base_business_revision !== current?.current_revision;
  return (
    <PaperPage
      desk={desk}
      papers={papers}
      say={say}
      titles={Object.fromEntries(names.map(name => [name, t(titles[name])]))}
      save={
        isOpen && {
          title: t('tolvar.profile.save'),
          disabled: !values.name.trim() || !current,
          // `each` is the id of the open paper. For a new one `start` made it up beforehand and it
          // is kept until an answer arrives, so another try goes to the same paper.
          onPress: () =>
            write((api, each) =>
              api.saveProfileDraft(business, each, { ...revised, ...sent(profile, names, values), reason: 'BUSINESS_PROFILE_DRAFT_PREPARATION' }),
            ),
        }
      }
      next={
        paper !== undefined &&
        isOpen &&
        !assisted &&
        !isStale && {
          title: t('tolvar.profile.apply'),
          disabled: data?.assisted_by?.actor_id === actor,
          // None of the typed values go along, only the revisions and a reason. The businesses are
          // reloaded after the answer has been taken in, as their data may just have changed.
          onPress: () =>
            write((api, each) => api.applyProfileDraft(business, each, { ...revised, reason: 'OWNER_REVIEWED_PROFILE_DRAFT' }), work.businesses.reload),
        }
      }
      withdraw={
        paper !== undefined &&
        isOpen &&
        !assisted && {
          title: t('tolvar.profile.withdraw'),
          onPress: () =>
            write((api, each) => api.withdrawProfileDraft(business, each, { expected_revision, reason: 'OWNER_WITHDREW_PROFILE_DRAFT' })),
        }
      }
      intro={
        data && (
          <>
            {data.base_profile && <Value userText title={t('tolvar.profile.before')} value={inLine(profileOf(data.base_profile))} />}
            <Value userText title={t('tolvar.profile.proposed')} value={inLine(profileOf(data))} />
            {isOpen && <Notice text={t(isStale ? 'tolvar.profile.stale' : 'tolvar.profile.diff')} />}
          </>
        )
      }
    >
      <FormFields
        form={profile}
        names={names}
        typed={values}
        say={name => t(titles[name as keyof Profile])}
        onChange={(name, text) => draft.change({ [name]: text })}
      />
    </PaperPage>
  );
}
