/*
 * Gives the seller the ways to other tabs and the choice of business and point. The components
 * keep no state of their own: they read the desk and hand each choice back to it, where entering a
 * business or choosing a point passes the leave guard. SellerTools stands on the seller's pages,
 * while BusinessChoice and PointPanel also serve pages where a business or a point is missing.
 */
import { nameIn } from '../../runtime/answers';
import { BusinessChoices } from '../../ui/business/BusinessChoices';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { BusinessMenu } from '../../ui/business/BusinessMenu';
import { PageTurner } from '../../ui/business/PageTurner';
import { PointOptions } from '../../ui/business/PointOptions';
import { BusinessActionRow, BusinessSection } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { RecordChoice } from '../../ui/page/RecordChoice';
import { businessName } from '../../ui/words/labels';
import { businessPageTitle } from '../../ui/words/pageTitle';
import { businessRefinementText } from '../../ui/words/refinementText';
import type { TabProps } from '../desk';

/** The ways to all that a member may do, and where that is. */
export function SellerTools({ desk }: TabProps) {
  const { work, business, point, tab } = desk;
  const { t, key, points } = work;
  // The tools come from the desk already narrowed to those that are open, whereas the menu keeps
  // its closed entries and shows them disabled. The context starts expanded on the seller tab
  // without a point, as a choice is needed there.
  return (
    <>
      <BusinessChoices title={t('ops.tools')} summary={t('ops.tools')} identity={key}>
        {desk.tools.map(way => (
          <Button key={way.tab} secondary title={way.title} onPress={() => desk.show(way.tab)} />
        ))}
      </BusinessChoices>
      <BusinessDetails
        title={t('tolvar.businessContext')}
        summary={point?.label ?? business?.name}
        identity={key}
        defaultExpanded={tab === 'seller' && !point}
      >
        <BusinessChoice desk={desk} />
        {business && tab === 'seller' && <Status value={business.verification_status} t={t} />}
        {business && points.value && <PointOptions points={points.value} chosen={point?.id} onChoose={desk.choosePoint} />}
        {business && <PageTurner page={points} />}
      </BusinessDetails>
      {business && (
        <BusinessMenu>
          {desk.menu.map(way => (
            <Button
              key={way.tab}
              secondary={way.tab !== 'offerForm'}
              title={way.title}
              disabled={!way.open}
              onPress={() => desk.show(way.tab)}
            />
          ))}
        </BusinessMenu>
      )}
    </>
  );
}

/** Chooses the business for which the person works. */
export function BusinessChoice({ desk: { work, business, enter } }: TabProps) {
  const { t, language, businesses } = work;
  // Only a list that was read and is empty gets the notice. One that is still undefined goes on to
  // the choice below.
  if (businesses.value?.length === 0) return <Notice text={t('tolvar.sellerScopeRequired')} />;
  // The pages are those of the businesses, but chosen and choose are replaced: the mark follows
  // the desk's business, and picking a row enters it. A choice without a row does nothing.
  return (
    <RecordChoice
      title={t('tolvar.businessName')}
      pages={{ ...businesses, chosen: business ? [business] : [], choose: row => row && enter(row.id) }}
      show={row => ({ title: businessName(nameIn(row, language), language) })}
    />
  );
}

/** Asks for a point where one is needed; who has none yet is led to where they get one. */
export function PointPanel({ desk }: TabProps) {
  const { language, points } = desk.work;
  // Until the points are read it is unknown which of the two texts would be right, so nothing is
  // shown.
  if (!points.value) return null;
  // An empty page alone does not prove that there are no points. With no rows but a next page,
  // hasNone is false and the panel asks for a choice.
  const hasNone = !points.value.length && !points.previous && !points.next;
  // The desk's tools hold just the open ways. Who has no point and may not open the market place
  // therefore gets the texts for choosing and no button to it.
  const place = hasNone && desk.tools.find(({ tab }) => tab === 'marketPlace');
  const unplaced = desk.tools.find(({ tab }) => tab === 'unplacedOffers');
  return (
    <BusinessSection title={businessRefinementText(language, place ? 'noPoint' : 'choosePoint')}>
      <Notice text={businessRefinementText(language, place ? 'noPointHelp' : 'choosePointHelp')} />
      <PointOptions points={points.value} chosen={undefined} onChoose={desk.choosePoint} />
      <PageTurner page={points} />
      {place && <BusinessActionRow icon="map-pin" title={place.title} onPress={() => desk.show(place.tab)} />}
      {unplaced && <BusinessActionRow icon="tag" title={businessPageTitle(language, 'unplaced')} onPress={() => desk.show(unplaced.tab)} />}
    </BusinessSection>
  );
}
