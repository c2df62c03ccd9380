import { useEffect, useEffectEvent } from 'react';
import { identity } from '../../base/ids';
import { access } from '../../runtime/access';
import type { GrantScope, TradingPoint } from '../../runtime/records';
import { Card } from '../../ui/controls/Card';
import { Hidden } from '../../ui/controls/Hidden';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import { type RegisterLeaveGuard, useLeaveGuard } from '../../ui/page/leaveGuard';
import { Recorded } from '../../ui/page/OutcomeNotice';
import { PageNotices } from '../../ui/page/PageNotices';
import { useRecorded } from '../../ui/page/useCommand';
import type { Session } from '../../ui/page/useRead';
import { businessCopy } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { accessLost } from '../../ui/words/recovery';
import { type Editor, ruleOf } from './editor';
import { OfferEditor } from './OfferEditor';
import { OfferList } from './OfferList';
import type { OfferPlace } from './place';
import type { CatalogueScan } from './scan';
import { StoreCard } from './StoreCard';
import { Trouble } from './Trouble';
import { useOfferDesk } from './useOfferDesk';
import { useOfferList } from './useOfferList';

export type { LeaveGuard } from '../../ui/page/leaveGuard';

type Props = {
  place: OfferPlace;
  actor: string;
  /** What the seller's rights are limited to; nothing for an owner. */
  grantScope?: GrantScope | null | undefined;
  session: Session;
  /** Begins with a new offer. */
  initialCreate?: boolean;
  scan?: CatalogueScan | undefined;
  registerLeaveGuard?: RegisterLeaveGuard | undefined;
  /** Called once an offer without a place has got one. */
  onInitialPlace?: ((point: TradingPoint) => void) | undefined;
  /** Hears the key of the title that fits what is shown. */
  onPresentationTitle?: ((key: string) => void) | undefined;
  /** Whether its main button may stand at the foot of the page. */
  primaryActive?: boolean;
};

/** What a business offers at one place, and the desk at which its seller works on it. Other rights begin anew. */
export function SellerStorefront(props: Props) {
  const { place, actor, grantScope, scan, initialCreate } = props;
  const { business, point, market, country, city } = place;
  const entry = identity(scan?.key, initialCreate);
  const scope = identity(actor, business.id, point, market, country, city, grantScope);
  const [entered] = useKeyed(entry, scope);
  const [refusals, refuse] = useKeyed(identity(entry, scope), 0);
  return (
    <Storefront
      {...props}
      key={identity(entry, scope, refusals)}
      scope={scope}
      changed={entered !== scope || refusals > 0}
      onDenied={() => refuse(refusals + 1)}
    />
  );
}

function titleOf(editor: Editor | undefined): string {
  if (!editor) return 'products';
  if (editor.id) return 'editProduct';
  return editor.choosing || !ruleOf(editor) ? 'chooseProduct' : 'addProduct';
}

type Scoped = Props & { scope: string; /** The seller's rights have changed since they came. */ changed: boolean; onDenied: () => void };

function Storefront(props: Scoped) {
  const { scope, changed, place, session, scan, initialCreate = false, primaryActive = true } = props;
  const { t, language } = useLanguage();
  const { assisted, may } = access({ grant_scope: props.grantScope });
  const rights = { assisted, mayEdit: may('CATALOG_DRAFT'), mayPhoto: may('PHOTO_DRAFT') };

  const desk = useOfferDesk(scope, place, session, { actor: props.actor, create: initialCreate, scan, changed, onDenied: props.onDenied });
  const { editor, form, busy, dirty, pending } = desk;
  const list = useOfferList(scope, place, session, !editor && (desk.ready || changed));

  useRecorded((result, write) => desk.takeUp(result, write, list.reload));

  const title = titleOf(editor);
  const tell = useEffectEvent((key: string) => props.onPresentationTitle?.(key));
  useEffect(() => tell(title), [title]);

  const kept = useLeaveGuard({ dirty, waiting: busy, stuck: pending, register: props.registerLeaveGuard, onHeld: desk.toTop });

  const closed = accessLost(list.failure) || (changed && !editor && !list.value && list.isFresh);
  const lookAgain = () => (editor || !desk.ready ? desk.reread() : list.reload());
  const reread = <AutomaticRead blocked={busy || dirty || pending} onRead={lookAgain} />;
  if (closed)
    return (
      <Card>
        <Notice tone="problem" text={businessCopy(language, 'accessChanged')} />
        {reread}
      </Card>
    );
  return (
    <>
      <PageNotices
        t={t}
        language={language}
        page={scope}
        busy={busy}
        inactive={false}
        error={desk.failure}
        trouble={!kept && <Trouble failure={desk.failure} />}
        {...desk.ways}
        onGiveUp={() => void desk.giveUp().then(lookAgain)}
      />
      {kept && <Trouble failure="SELLER_UNSAVED_LISTING" />}
      {desk.recordedName && <Recorded name={desk.recordedName} />}
      {editor && form ? (
        <OfferEditor
          desk={desk}
          editor={editor}
          form={form}
          rights={rights}
          sought={list.text}
          primaryActive={primaryActive}
          onPlaced={props.onInitialPlace}
        />
      ) : (
        <OfferList identity={scope} list={list} desk={desk} mayAdd={rights.mayEdit} primaryActive={primaryActive} />
      )}
      {reread}
      <Hidden when={editor !== undefined}>
        <StoreCard desk={desk} assisted={assisted} />
      </Hidden>
    </>
  );
}
