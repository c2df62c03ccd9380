import { useRef, useState } from 'react';
import { identity } from '../base/ids';
import { atPoint, type LeaveGuard, SellerStorefront, UnplacedOffers } from '../business/listings';
import type { TolvarAPI } from '../runtime/api';
import { label, rows } from '../runtime/bindings';
import { isEntering } from '../runtime/tolvarSession';
import { BusinessActionRow } from '../ui/business/presentation';
import { Notice } from '../ui/controls/Notice';
import { useForeground } from '../ui/hooks/useForeground';
import { useOwner } from '../ui/hooks/useOwner';
import { BusinessFrame } from '../ui/page/BusinessFrame';
import { useRead } from '../ui/page/useRead';
import { useTolvarSession } from '../ui/page/useTolvarSession';
import { useLanguage } from '../ui/words/language';
import { businessPageTitle } from '../ui/words/pageTitle';
import { uxText } from '../ui/words/uxText';
import type { ScreenProps } from './place';
import { useApp } from './useApp';

/** The business, and where in it the person may offer something. */
async function readSeller(api: Pick<TolvarAPI, 'business' | 'operationsContext' | 'points'>, id: string) {
  const [business, context, points] = await Promise.all([api.business(id), api.operationsContext(id), api.points(id)]);
  const { grant_scope: grantScope, trading_point_id: bound } = context;
  return { business, grantScope, bound, points: rows(points).filter(point => !bound || point.id === bound) };
}

const unplaced = 'unplaced';

/** What a business has on sale, at the point for which the home asks or which the person chooses. */
export function Products({ place, back }: ScreenProps) {
  const owner = useOwner();
  const { session: account } = useApp();
  const { t, language } = useLanguage();
  const inFront = useForeground();
  const session = useTolvarSession(owner, 'SELLER');
  const { actor, generation } = session;
  const { business: id, tab, target } = place;
  const key = identity(actor, generation, id);
  const seller = useRead(key, session, actor && id && (api => readSeller(api, id)));
  const { business, grantScope, bound, points = [] } = seller.value ?? {};

  const [chosen, choose] = useState(target?.point);
  const at = bound ?? chosen ?? (points.length === 1 ? points[0]?.id : undefined);
  const point = points.find(each => each.id === at);
  const [title, setTitle] = useState('products');
  const guard = useRef<LeaveGuard | null>(null);
  const leave = async () => {
    if ((await guard.current?.()) ?? true) back();
  };

  const shared = {
    actor: actor ?? '',
    grantScope,
    session,
    apiBaseUrl: account.businessApiBaseUrl(),
    onPresentationTitle: setTitle,
    registerLeaveGuard: (next: LeaveGuard | null) => void (guard.current = next),
  };
  return (
    <BusinessFrame
      t={t}
      title={title === 'products' ? uxText(language, 'catalog') : businessPageTitle(language, title)}
      pageKey={identity(at, title)}
      back={() => void leave()}
      readIdentity={key}
      watchProtocol={actor ? owner.watchProtocol : undefined}
      inactive={!inFront}
      busy={isEntering(session) || seller.loading}
      error={seller.failure ?? session.error}
      onRefresh={seller.reload}
    >
      {!id && <Notice text={t('tolvar.empty')} />}
      {business && point && (
        <SellerStorefront {...shared} place={atPoint(business, point)} initialCreate={tab === 'offerForm'} />
      )}
      {business && at === unplaced && (
        <UnplacedOffers {...shared} business={business} onInitialPlace={({ id: placed }) => choose(placed)} />
      )}
      {business && !point && at !== unplaced && (
        <>
          {points.map(each => (
            <BusinessActionRow key={each.id} icon="store" title={label(each)} detail={each.market_name} onPress={() => choose(each.id)} />
          ))}
          <BusinessActionRow icon="tag" title={businessPageTitle(language, 'unplaced')} onPress={() => choose(unplaced)} />
        </>
      )}
    </BusinessFrame>
  );
}
