/*
 * Opens the market's map directory for the current actor and session, or renders nothing while
 * there is no session scope.
 */
import { MarketInfrastructure } from '../../maps/directory';
import { useOwner } from '../../ui/hooks/useOwner';
import type { BuyerDesk } from '../desk';

/** What is where in a market, and the ways between. */
export function MarketDirectory({ desk, market }: { desk: BuyerDesk; market: string }) {
  const { mobileSessionScope } = useOwner();
  const generation = mobileSessionScope();
  // The scope below carries this generation, so it can't be built without one.
  if (!generation) return null;
  const scope = { app: 'ZUNA', actor: desk.present.actor, generation, market };
  return <MarketInfrastructure scope={scope} session={desk.market} country={desk.view.country} offline={!desk.market.active} />;
}
