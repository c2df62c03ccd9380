/*
 * Turns scanned rows into offers, one row at a time. The list opens a row, fetching its existing
 * offer first if there is one; then the point is worked out, and the row goes to the storefront of
 * that point or, with no point wanted, to the form for unplaced offers. Whatever is drafted there
 * is written back into the row, which is how a reopened row finds its draft and how the list knows
 * that it has an offer. Leaving the screen waits until the rows are stored.
 */
import { useRef, useState } from 'react';
import { identity } from '../../base/ids';
import type { TradingPoint } from '../../runtime/records';
import type { ScanRow } from '../../runtime/records/scans';
import { isPoint } from '../../runtime/rights';
import { matchOf, resolved } from '../../runtime/scannerDraft';
import { BusinessActionRow, BusinessEmptyState, BusinessSection } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { BusinessAdvanced, BusinessFrame, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { useLeaving } from '../../ui/page/leaveGuard';
import type { Scanned, ScreenProps } from '../../ui/page/place';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { useCommand } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { useWorkplace, type Work } from '../../ui/page/Workplace';
import { PointChoice } from '../../ui/page/WorkplaceChoice';
import { businessLayoutText } from '../../ui/words/layoutText';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { businessPageTitle } from '../../ui/words/pageTitle';
import { businessReviewText } from '../../ui/words/reviewText';
import { atPoint, type CatalogueScan, type ScanCatalogueDraft, SellerStorefront, UnplacedOffers } from '../listings';
import { useLostScans } from './useLostScans';
import { useScannedRows } from './useScannedRows';

/**
 * A match with one of these is a place and not goods, so no offer can be made of it. The unknown
 * type lets includes take any object_type.
 */
const places: readonly unknown[] = ['LOCATION', 'FACILITY'];

/** Whether goods can be offered from a row: ones that are known, or that may be described by hand. */
const isDraftable = ({ status, object_type, manual_draft_allowed }: ScanRow): boolean =>
  status === 'MATCH' ? !places.includes(object_type) : status === 'UNKNOWN' && manual_draft_allowed === true;

/**
 * A row without a draft gives an empty object, so callers can read offer_id or point_id without
 * checking first.
 */
const draftOf = ({ catalogue_draft }: ScanRow): ScanCatalogueDraft => (catalogue_draft as ScanCatalogueDraft | undefined) ?? {};

/** Makes an offer of each scanned row. */
export function ScannedCatalogue({ place, go }: ScreenProps) {
  // The whole place goes along, scanned rows and binding included, and the scanner takes its
  // starting mode from that binding.
  const back = () => go({ ...place, screen: 'scan' });
  const { scanned } = place;
  return scanned ? <Review {...scanned} back={back} /> : null;
}

/** Where the goods of a row are offered. Until there is an offer, the point counts that is chosen for it here: it needs none. */
function usePointOf({ key, context, points, point: usual }: Work, row: ScanRow | undefined) {
  const { offer_id, point_id } = row ? draftOf(row) : {};
  // The choice is keyed by the row, so a point picked for one row does not carry over to the next.
  const [picked, pick] = useKeyed<TradingPoint | undefined>(identity(key, row?.key), undefined);
  // With P1 in the draft and P2 picked here, P2 is wanted while there is no offer, and P1 once
  // there is one. With neither, the point of the membership is used, if it has one.
  const wanted = (offer_id ? undefined : picked?.id) ?? point_id ?? picked?.id ?? context?.trading_point_id;
  // The wanted point may be missing from all three sources, for instance while the list is still
  // loading. Then wanted is set and point is undefined, which the caller has to tell apart from no
  // point being wanted.
  const point = [...(points.value ?? []), picked, usual].find(each => each && isPoint(each, wanted ?? undefined));
  return { wanted, point, pick };
}

type NothingProps = { row: ScanRow; disabled: boolean; onScanner: () => void; onSearch: () => void };

/** Why nothing can be offered from a row, and what else can be done with it. */
function NothingToOffer({ row, disabled, onScanner, onSearch }: NothingProps) {
  // An unknown code and a match that is no goods need different words, but both end in the same
  // two ways out: back to the scanner, or another search.
  const { t, language } = useLanguage();
  const isUnknown = row.status === 'UNKNOWN';
  return (
    <>
      <BusinessSection title={businessReviewText(language, 'needsReview')}>
        <BusinessEmptyState
          icon="image-off"
          title={isUnknown ? businessReviewText(language, 'notFound') : t(`scan.status.${row.status}` as TextKey)}
          detail={isUnknown ? businessReviewText(language, 'checkCode') : t('scan.catalogueResolveRequired')}
        />
      </BusinessSection>
      <BusinessActionRow compact icon="scan-line" title={businessReviewText(language, 'backScanner')} onPress={onScanner} />
      <BusinessPrimaryAction intent={identity(row)}>
        <Button title={businessReviewText(language, 'searchAgain')} disabled={disabled} onPress={onSearch} />
      </BusinessPrimaryAction>
    </>
  );
}

type Props = Scanned & { back: () => void };

function Review({ binding, rows: scanned, back }: Props) {
  const work = useWorkplace();
  useLostScans(work);
  const { t, language, key, context } = work;
  // From here on the rows of the hook count, since they take in later changes; the scanned ones
  // are just handed to it.
  const { rows, change, stored } = useScannedRows(binding, scanned);
  const command = useCommand(key, work);
  const read = useRead(key, work, api => api.business(work.business));
  const business = read.value;
  // The key is kept, not the row, so each render finds the row as it stands after a change. A key
  // that no longer matches leads back to the list.
  const [chosen, choose] = useState<string>();
  const row = rows.find(each => each.key === chosen);
  // The form reports its page here to set the title; 'products' stands for the plain title of this
  // screen.
  const [page, setPage] = useState('products');
  const { registerLeaveGuard, leave } = useLeaving();
  const [unsaved, tell] = useState<unknown>();
  // Holds the last storing failure that was shown. It is a ref because it steers the next press
  // and draws nothing.
  const refused = useRef<unknown>(undefined);

  // The rows were scanned for one business and one membership revision. If either has changed
  // since, nothing may be offered from them, whatever the permissions say.
  const isSame = work.business === binding.business && context?.membership_revision === binding.membershipRevision;
  const allowed = isSame && work.can('offers_manage') && work.may('CATALOG_DRAFT');
  const draft = row && draftOf(row);
  const { wanted, point, pick } = usePointOf(work, row);

  /** Goes back once everything is stored; who presses again goes without. */
  const leaveAll = () =>
    leave(() =>
      void stored().then(back, (failure: unknown) => {
        // Failures are compared by identity: the first is remembered and shown, and when the same
        // one comes back on the next press the user is let go. A different failure is shown first
        // in its turn.
        if (refused.current === failure) return back();
        refused.current = failure;
        return tell(failure);
      }),
    );

  const open = (next: ScanRow) => {
    const { seller_defined_offer_id: offer } = next;
    // Rows without an existing offer, and rows whose draft already names it, open at once without
    // a request.
    if (!offer || draftOf(next).offer_id) return choose(next.key);
    return void command.run(
      async api => {
        const { id, trading_point_id, draft_market_id } = await api.sellerOffer(work.business, offer);
        // The draft is written before the row is chosen, so the form opens on the existing offer
        // and its point instead of starting a new one.
        await change(next.key, each => ({ ...each, catalogue_draft: { offer_id: id, point_id: trading_point_id, market_id: draft_market_id } }));
      },
      () => choose(next.key),
    );
  };
  /** Looks again what the code stands for: the goods may be known by now. */
  const lookAgain = ({ key: id, raw_code, symbology, quantity, catalogue_draft }: ScanRow) =>
    void command.run(async api => {
      const answer = await api.resolveScan(work.business, { mode: 'CATALOG', raw_code, symbology });
      const match = resolved(answer);
      // The row is built anew and not spread, so no name or product of an earlier match stays
      // behind. Code, symbology, count and draft are carried over; without a match the row just
      // takes the new status and hints.
      await change(id, () => ({
        key: id,
        raw_code,
        symbology,
        quantity,
        status: answer.status,
        ...(match && matchOf(match)),
        manual_draft_allowed: answer.manual_draft_allowed === true,
        canonical_hints: answer.canonical_hints,
        catalogue_draft,
      }));
    });

  // Optional parts are added when the row has them, so the form gets no keys holding undefined for
  // the rest.
  const scan: CatalogueScan | undefined = row && {
    key: row.key,
    initial: draft,
    ...(row.canonical_hints && { hints: row.canonical_hints }),
    ...(row.product_id && { productId: row.product_id }),
    ...(row.attributes && { attributes: row.attributes as CatalogueScan['attributes'] }),
    // Each draft goes straight into the row under its key, so closing the form and opening it
    // again continues from there.
    onDraft: next => change(row.key, each => ({ ...each, catalogue_draft: next })),
  };
  const seller = { actor: work.actor, grantScope: context?.grant_scope, session: work.session, scan, registerLeaveGuard };
  const frame = work.frame(command, read);
  // The point can be chosen until an offer exists, and not at all for a membership that is tied to
  // a trading point.
  const mayPlace = !draft?.offer_id && !context?.trading_point_id;
  const isOffered = allowed && row !== undefined && isDraftable(row) && business !== undefined;
  // Three outcomes for a row that can be offered: a known point opens its storefront, a wanted but
  // unfound point shows a notice, and no wanted point opens the unplaced form. The storefront is
  // keyed by row and point, so changing either mounts a fresh one. Going back closes the open row
  // first, and leaves the screen from the list.
  return (
    <BusinessFrame
      {...frame}
      error={unsaved ?? frame.error}
      // Whoever works on an offer is told beside it that a write is open.
      {...(isOffered && (point || !wanted) && { pending: false, sending: false })}
      title={row && page !== 'products' ? businessPageTitle(language, page) : businessLayoutText(language, 'scanCatalogue')}
      summary={row ? (row.name ?? row.raw_code) : business?.name}
      pageKey={identity(chosen, page)}
      back={row ? () => leave(() => choose(undefined)) : leaveAll}
    >
      <SyncNotice state={work.sync} />
      {context && !allowed && <Notice tone="problem" text={t('tolvar.denied')} />}
      {allowed && !row && rows.map(each => (
        <BusinessActionRow
          key={each.key}
          icon="scan-line"
          title={each.name ?? each.raw_code}
          detail={draftOf(each).offer_id ? t('scan.savedOffer') : t(`scan.status.${each.status}` as TextKey)}
          disabled={command.busy}
          onPress={() => open(each)}
        />
      ))}
      {allowed && row && mayPlace && (
        <PointChoice
          work={{ ...work, point, points: { ...work.points, choose: pick } }}
          pointTitle={isDraftable(row) ? t('tolvar.point') : businessReviewText(language, 'placement')}
          disabled={command.busy || command.pending}
        />
      )}
      {allowed && row && !isDraftable(row) && (
        <NothingToOffer row={row} disabled={command.busy} onScanner={leaveAll} onSearch={() => lookAgain(row)} />
      )}
      {isOffered &&
        (point ? (
          <SellerStorefront key={identity(row.key, point.id)} {...seller} place={atPoint(business, point)} onPresentationTitle={setPage} />
        ) : wanted ? (
          <Notice text={t('scan.cataloguePointRequired')} />
        ) : (
          <UnplacedOffers key={row.key} {...seller} business={business} onPresentationTitle={setPage} onInitialPlace={pick} />
        ))}
      <BusinessAdvanced>
        <Notice text={t('scan.catalogueBoundary')} />
        {row && <Button secondary title={t('scan.resolve')} disabled={command.busy} onPress={() => lookAgain(row)} />}
        <Button secondary title={t('scan.backToScans')} onPress={leaveAll} />
      </BusinessAdvanced>
    </BusinessFrame>
  );
}
