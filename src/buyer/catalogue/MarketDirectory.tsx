import { MarketInfrastructure } from '../../maps/directory';
import { useOwner } from '../../ui/hooks/useOwner';
import type { BuyerDesk } from '../desk';

/** What is where in a market, and the ways between. */
export function MarketDirectory({ desk, market }: { desk: BuyerDesk; market: string }) {
  const { api, mobileSessionScope } = useOwner();
  const { actor, language, t } = desk.present;
  const generation = mobileSessionScope();
  if (!generation) return null;
  const scope = { app: 'ZUNA', actor, generation, market };
  return <MarketInfrastructure scope={scope} session={desk.market} country={desk.view.country} language={language} t={t} api={api} offline={!desk.market.active} />;
}
