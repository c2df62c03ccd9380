/*
 * Draws the frame around the content of a seller's tab: tools before it, invitations after it and
 * the navigation as footer. SellerWorkspace puts this component on the desk as its Page. A page
 * that stands alone keeps the frame, the sync notice and its content, but loses the other three.
 */
import { identity } from '../../base/ids';
import { BusinessNav } from '../../ui/business/BusinessNav';
import { BusinessAdvanced, BusinessFrame } from '../../ui/page/BusinessFrame';
import { SyncNotice } from '../../ui/page/SyncNotice';
import type { TabPageProps } from '../desk';
import { Invitations } from './Invitations';
import { SellerTools } from './SellerTools';

/** Tabs from which the app's five places are at hand. */
const places: Readonly<Record<string, string>> = { seller: 'products', portions: 'inbox' };

/** The page of a seller's tab: its content, with the seller's tools around it. */
export function SellerPage({ desk, reads = [], command = desk.command, alone = false, children, ...page }: TabPageProps) {
  const { work, tab, title } = desk;
  // A command left out becomes the desk's own, while null switches that default off and the frame
  // gets none. Products passes null in this way.
  const frame = work.frame(command ?? undefined, ...reads);
  // Undefined for a tab that is not in the table, which then has no navigation at its foot.
  const place = places[tab];
  // The remaining props are spread last, so a title from the tab wins over the desk's. That title
  // is also part of the page key, so Products changes the key when it changes its title.
  return (
    <BusinessFrame
      {...frame}
      title={title}
      summary={desk.summary}
      pageKey={identity(tab, desk.portion, page.title)}
      back={desk.back}
      footer={
        place &&
        !alone && (
          <BusinessNav
            selected={place}
            onSelect={name => (name === 'inbox' ? desk.show('portions') : desk.leaveFor('home'))}
            onRoute={name => (name === 'products' ? desk.show('seller') : desk.leaveFor(name === 'seller' ? 'home' : name))}
            ordersEnabled={work.can('fulfillment_manage')}
            productsEnabled={work.can('offers_manage')}
            toolsEnabled={work.context !== undefined}
            disabled={frame.busy}
          />
        )
      }
      {...page}
    >
      {!alone && (
        <BusinessAdvanced>
          <SellerTools desk={desk} />
        </BusinessAdvanced>
      )}
      <SyncNotice state={work.sync} />
      {children}
      {!alone && <Invitations desk={desk} />}
    </BusinessFrame>
  );
}
