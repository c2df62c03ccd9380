/*
 * Lists the runners of one point and lets its seller mark or unmark each as preferred. The list is
 * read in pages kept per worker and point, while choosing, unchoosing and closing a wait all go
 * through the desk's one command, so a pending command locks all the choices. A preference of this
 * point that is left waiting can be closed from here, but only after a failure that allows it.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { aboutAsked } from '../../runtime/asked';
import { failureMessage } from '../../runtime/failure';
import { families } from '../../runtime/families';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessFactRow } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { TabPage, type TabProps } from '../desk/index';
import { useCursorPages } from '../../ui/page/usePages';
import { setupText } from './texts';

/**
 * Candidates and saved preferences are both brought to this shape, and all but the id may be
 * missing. Unknown availability is not shown as away: only an explicit false is.
 */
type Runner = {
  readonly id: string;
  readonly public_name?: string | null | undefined;
  readonly preferred?: boolean | null | undefined;
  readonly available?: boolean | null | undefined;
  readonly preference_revision?: number | null | undefined;
  readonly current_revision?: number | null | undefined;
};

/** Whom the people of a point like to see among the market's runners. It gives nobody work. */
export function Runners({ desk }: TabProps) {
  const { work, command, point } = desk;
  const { t, language, business } = work;
  // Without a point this is empty, which leaves the list below without a reader, so nothing is
  // asked for a point that has no id.
  const at = point?.id ?? '';
  const runners = useCursorPages(identity(work.key, at), work, at && (async (api, { after: offset = 0, limit }) => {
    const answer = aboutAsked(await api.sellerPreferredKarvo(business, at, { limit, offset }), { business_id: business, point_id: at });
    ensure(answer.dispatch_effect === 'NONE', 'SELLER_PREFERENCE_SCOPE_INVALID');
    // Preferred runners who are no longer candidates are added, or nobody could unchoose them.
    // With candidates a and b, and b and c preferred, the list is a, b, c.
    const elsewhere = answer.preferences.filter(({ preferred, driver_id }) => preferred && !answer.candidates.some(({ id }) => id === driver_id));
    const items: readonly Runner[] = [...answer.candidates, ...elsewhere.map(({ driver_id, ...runner }) => ({ id: driver_id, ...runner }))];
    return { items, next_offset: answer.next_offset };
  }));

  // The revision of the preference itself goes first, then the current one, then 0 where neither
  // is known: null and 4 send 4.
  const prefer = ({ id, preference_revision, current_revision }: Runner, preferred: boolean) =>
    void command.run(api =>
      api.setSellerPreferredKarvo(business, at, id, {
        expected_revision: preference_revision ?? current_revision ?? 0,
        preferred,
        reason: 'SELLER_EXPLICIT_OWN_POINT_PREFERENCE',
      }),
    );
  // The closing slashes matter: a path of point "stall2" does not match "stall". Without an open
  // command this is undefined, and no button shows.
  const isTheirs = command.open?.path.startsWith(`/businesses/${business}/points/${at}/preferred-karvo/`);
  const mayClose = isTheirs && failureMessage(command.failure) === families.lifecycle.retryAvailable;
  return (
    <TabPage desk={desk} reads={[runners]}>
      <Notice text={setupText(language, 'runnersHelp')} />
      {mayClose && (
        <Button
          secondary
          title={setupText(language, 'closeWait')}
          disabled={command.busy}
          onPress={() => void command.run(api => api.closeAbsentSellerPreferredKarvo(business, at))}
        />
      )}
      {runners.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      {runners.value?.map(runner => (
        <BusinessFactRow
          key={runner.id}
          icon="user-round"
          title={runner.public_name || t('tolvar.unknown')}
          detail={runner.available === false ? setupText(language, 'away') : undefined}
          end={
            <Button
              compact
              secondary
              title={setupText(language, runner.preferred ? 'unchoose' : 'choose')}
              disabled={command.busy || command.pending}
              onPress={() => prefer(runner, !runner.preferred)}
            />
          }
        />
      ))}
      <PageTurner page={runners} />
    </TabPage>
  );
}
