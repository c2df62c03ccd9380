import { useState } from 'react';
import { businessPageTitle } from '../../ui/words/pageTitle';
import { atPoint, SellerStorefront, UnplacedOffers } from '../listings';
import { TabPage, type TabProps } from '../desk';
import { PointPanel } from './SellerTools';

/** What both lists of products need to know of their seller. */
const sellerOf = ({ work, registerLeaveGuard }: TabProps['desk']) => ({
  actor: work.actor,
  grantScope: work.context?.grant_scope,
  session: work.session,
  registerLeaveGuard,
});

/** What the business has on sale at the point at hand. */
export function Products({ desk }: TabProps) {
  const seller = sellerOf(desk);
  const [page, setPage] = useState('products');
  const { business, point, tab, title, work } = desk;
  const alone = page !== 'products';
  return (
    <TabPage desk={desk} command={null} reads={[work.points]} alone={alone} title={alone ? businessPageTitle(work.language, page) : title}>
      {!point && <PointPanel desk={desk} />}
      {business && point && (
        <SellerStorefront
          {...seller}
          place={atPoint(business, point)}
          initialCreate={tab === 'offerForm'}
          onPresentationTitle={setPage}
        />
      )}
    </TabPage>
  );
}

/** What it prepares for markets where it has no place yet. */
export function UnplacedProducts({ desk }: TabProps) {
  const seller = sellerOf(desk);
  const { business } = desk;
  return (
    <TabPage desk={desk} command={null}>
      {business && <UnplacedOffers {...seller} business={business} onInitialPlace={point => desk.follow({ point })} />}
    </TabPage>
  );
}
