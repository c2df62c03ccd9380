/*
 * Lets a buyer look for goods to put in place of those that a case is about. The open case leads
 * to its line of the order, the line to a venue, and the venue to the catalogue on the page. A
 * chosen offer is handed on through find, and the page is left. Without an open case or a complete
 * place there is no catalogue.
 */
import { identity } from '../../base/ids';
import type { BasketLine } from '../../runtime/records/baskets';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { useIsPlain } from '../../ui/look/useLook';
import { readingOf, RegisteredCatalogue } from '../catalogue';
import { BuyerPage, type BuyerTabProps, type CatalogueScope } from '../desk';
import { completionText } from '../words';
import { openCases } from './cards';
import { BuyerResolutionProduct, replacementOriginalLine } from './Product';
import { useReplacement } from './useReplacement';

/** Everything that is sold where a case says, or else where the goods were to come from. */
const placeOf = ({ snapshot: { country_code, city_id, market_id, venue } }: BasketLine, chosen = market_id): CatalogueScope | undefined =>
  country_code && city_id && chosen
    ? { kind: 'VENUE', country: country_code, city: city_id, venue: chosen, venueName: chosen === market_id ? (venue?.name ?? undefined) : undefined }
    : undefined;

/**
 * Shows help when there is an open case to replace goods for, and otherwise says that there is no
 * replacement. In the plain look it stands on the page in both situations.
 */
const BuyerReplacementGate = ({ language, allowed }: { language: string; allowed: boolean }) => (
  <Card title={completionText(language, 'replacement')}>
    <Notice text={completionText(language, allowed ? 'replacementHelp' : 'noReplacement')} />
  </Card>
);

/** Where somebody looks for other goods, in the market where the first ones were to come from. */
export function Replace({ desk }: BuyerTabProps) {
  const { present, about } = desk;
  const { t, language, active } = present;
  const isPlain = useIsPlain();
  const at = desk.order.value;
  const { caseId, find } = useReplacement(desk, about);
  // Only open cases are searched. Once a case is closed this is undefined, and so are the line and
  // the place that are derived from it.
  const known = at && openCases(at).find(({ case_id }) => case_id === caseId);
  const line = known && replacementOriginalLine(at.order, known);
  const place = line && placeOf(line, known.venue_id ?? undefined);
  // How its buyer shops there is another matter.
  const search = { ...desk, present: { ...present, key: identity(present.key, 'replacement', caseId) } };
  // Without a place both names are undefined and the page gets no back handler from here. While an
  // arrival is set, going back clears it first.
  const [reading, read] = place ? readingOf(search, place) : [];
  return (
    <BuyerPage desk={desk} reads={[desk.order]} back={reading?.arrival ? () => read?.({ arrival: null }) : undefined}>
      {known && <BuyerResolutionProduct compact line={line} language={language} scope={identity(present.key, at.order.id, caseId)} enabled={active} t={t} />}
      {at && (!known || isPlain) && <BuyerReplacementGate language={language} allowed={Boolean(known)} />}
      {place && (
        <RegisteredCatalogue
          desk={search}
          scope={place}
          onOffer={offer => {
            // The offer goes out together with the line it would replace, before the desk goes
            // back.
            find(offer, line);
            desk.back();
          }}
        />
      )}
    </BuyerPage>
  );
}
