/*
 * Shows a card with what is known of a product. A value is looked for in the source's own fields
 * first and, except for the category, then in its loose attributes and listing through moreOf.
 * Where nothing is found a general wording stands in, but a missing description leaves out its
 * line.
 */
import { isObject } from '../../base/json';
import { spoken } from '../../base/texts';
import { Card } from '../../ui/controls/Card';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import { bs } from '../kit';

type Text = string | null | undefined;

/** A public offer, or what a market runner saw, as far as its product is described. */
type DescribedProduct = {
  readonly description?: Text;
  readonly category_names?: Readonly<Record<string, string>> | null;
  readonly category_name?: Text;
  readonly origin?: Text;
  readonly storage_conditions?: Text;
  /**
   * Only true reads as available; false, null and a missing value all read as limited.
   */
  readonly orderable?: boolean | null;
  readonly attributes?: unknown;
  readonly listing?: unknown;
  readonly data?: { readonly listing?: unknown } | null;
};

/** What else a seller has written about a product. */
function moreOf({ attributes, listing, data }: DescribedProduct): (name: string) => Text {
  // The listing is spread last and wins: origin 'A' in the attributes and 'B' in the listing give
  // 'B'. Whatever isn't an object adds nothing.
  const facts = { ...(isObject(attributes) && attributes), ...(isObject(listing ?? data?.listing) && Object(listing ?? data?.listing)) };
  // A number or an object under that name counts as missing, since the card can only print text.
  return name => (typeof facts[name] === 'string' ? facts[name] : undefined);
}

export function ProductFacts({ source, language }: { source: DescribedProduct; language: string }) {
  const more = moreOf(source);
  const say = spoken(shoppingCopy, language);
  // An empty string counts as missing too, so '' here still lets the listing's description
  // through.
  const description = source.description || more('description');
  const category = source.category_names?.[language] || source.category_name;
  return (
    <Card title={shoppingCopy(language, 'aboutProduct')}>
      {description && <ZunaText style={bs.body}>{shoppingLabel(description, language)}</ZunaText>}
      <ZunaText style={bs.body}>{shoppingLabel(category, language, `${say('category')} · —`)}</ZunaText>
      <ZunaText style={bs.muted}>{shoppingLabel(source.origin || more('origin'), language, say('origin'))}</ZunaText>
      <ZunaText style={bs.muted}>{source.storage_conditions || more('storage_conditions') || say('storage')}</ZunaText>
      <ZunaText style={bs.muted}>{shoppingCopy(language, source.orderable === true ? 'available' : 'limited')}</ZunaText>
    </Card>
  );
}
