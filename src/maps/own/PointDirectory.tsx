import { useOwner } from '../../ui/hooks/useOwner';
import { useBusinessOptions, useMenuSeen } from '../../ui/page/BusinessFrame';
import type { Work } from '../../ui/page/Workplace';
import { MarketInfrastructure } from '../directory';
import type { OwnCommercePoint } from './points';

type Props = { work: Work; point: OwnCommercePoint; country: string; /** Nobody can be asked now. */ offline: boolean };

/** The directory of the market in which a point trades, from when the page's menu was first open. */
export function PointDirectory({ work, point, country, offline }: Props) {
  const { mobileSessionScope } = useOwner();
  const { actor, session, rights } = work;
  const generation = mobileSessionScope();
  const wanted = useMenuSeen(point.trading_point_id);
  const isOpen = useBusinessOptions()?.open === true;
  if (!point.market_id || !wanted || !generation) return null;
  const scope = { app: 'ZUNA_BUSINESS', actor, generation, market: point.market_id, business: point.business_id };
  // It is large and keeps itself current: it is read when it is due, not with the page, and only for who looks at it.
  const reading = { ...session, rights, active: session.active && isOpen };
  return <MarketInfrastructure scope={scope} session={reading} country={country} offline={offline} />;
}
