/*
 * Takes one scanned row through a pick: the row leads to order lines, the chosen line to a plan
 * with places for the goods, and the chosen place to a confirmed pick. Each stage is read only
 * once the one before it is chosen, and the keys built from round and line keep the stages of
 * different choices apart. A receipt comes either straight from the command or from a recorded
 * result, and ends the reading of plans.
 */
import { useState } from 'react';
import { exactQuantity } from '../../base/decimal';
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { as, record, text } from '../../base/schema';
import { randomUuid } from '../../platform/crypto';
import type { TolvarAPI } from '../../runtime/api';
import { aboutAsked } from '../../runtime/asked';
import { onNewestVersion } from '../../runtime/newestVersion';
import type { PickLine, ScanBinding, ScanRow } from '../../runtime/records/scans';
import type { Query } from '../../runtime/runtime';
import { resolved } from '../../runtime/scannerDraft';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useCommand, useRecorded } from '../../ui/page/useCommand';
import { useCursorPages } from '../../ui/page/usePages';
import { useSaid } from '../../ui/page/useSaid';
import type { Work } from '../../ui/page/Workplace';

/**
 * A missing field means nobody typed it, so the quantity falls back to the scanned one, whereas an
 * emptied field stays empty.
 */
type Typed = { readonly quantity?: string; readonly label?: string; readonly reason?: string };
const nothing: Typed = {};

/** What must still be so when the goods are picked. */
const confirmed = ['object_type', 'object_id', 'revision', 'code_revision', 'unit', 'base_quantity'] as const;

const PickReceipt = record({ operation_id: text, line_id: text });

/**
 * Fits the whole path with one segment for each id, such as
 * /businesses/shop/inventory/order-lines/line-dill/pick.
 */
const isPick = /^\/businesses\/[^/]+\/inventory\/order-lines\/[^/]+\/pick$/;

/** How a line is picked, with a page of where its goods can be put, and that the code still stands for exactly them. */
async function readPlan(api: TolvarAPI, { business, actor }: ScanBinding, row: ScanRow, line: PickLine, page: Query) {
  // The code is resolved again next to the plan, because it may have come to stand for other goods
  // since it was scanned.
  const { raw_code, symbology, sku_id } = row;
  const [plan, answer] = await Promise.all([
    api.orderPickPlan(business, line.id, page),
    api.resolveScan(business, { mode: 'PICK', raw_code, symbology }),
  ]);
  const match = resolved(answer);
  // Compared as text, so 1 and "1" are equal, and a field absent on both sides is too.
  const isSame = match && confirmed.every(name => String(match[name]) === String(row[name]));
  ensure(isSame && plan.sku_id === sku_id && plan.unit === row.unit, 'SCANNED_ORDER_SKU_UNIT_REVISION_MISMATCH');
  return { ...aboutAsked(plan, { business_id: business, actor_user_id: actor, line_id: line.id }), items: plan.staging };
}

/** One scanned kind of goods at a time, put aside for one line of an order. */
export function usePick(work: Work, binding: ScanBinding) {
  const { context, key } = work;
  const { business, actor } = binding;
  // A scan belongs to one business and one revision of the membership; after a change of either
  // nothing may be picked with it.
  const isSame = work.business === business && context?.membership_revision === binding.membershipRevision;
  const allowed = isSame && work.can('inventory_pick') && !work.assisted;

  // The round grows with each choice of a row, even of the same one, and so gives it fresh keys.
  const [chosen, choose] = useState<{ readonly row: ScanRow; readonly round: number }>();
  const { row, round = 0 } = chosen ?? {};
  const command = useCommand(key, work, work.refresh);
  const [receipt, keep] = useState<string>();

  const lines = useCursorPages(identity(key, round), work, allowed && row && (async (api, { after }) => {
    const page = await api.pickLines(business, { sku_id: row.sku_id ?? '', limit: 30, cursor: after });
    return aboutAsked(page, { business_id: business, actor_user_id: actor, sku_id: row.sku_id });
  }));
  const [line] = lines.chosen;
  // A refused pick that is confirmed again keeps this key and with it the operation id. Choosing
  // the row anew turns round 1 into 2, which makes it another pick.
  const at = identity(key, round, line?.id);
  // Whoever confirms a line again means the same goods: they are taken once.
  const [operation] = useKeyed(at, randomUuid());
  const plan = useCursorPages(at, work, allowed && row && line && !receipt && ((api, { after }) => readPlan(api, binding, row, line, { cursor: after })));
  const [staging] = plan.chosen;
  // Kept by line and not by round, so what was typed for a line is there again when the line is
  // chosen again.
  const [{ quantity = row?.quantity ?? '', label = '', reason = '' }, write, saying] = useSaid<Typed>(work, identity('pick', line?.id), nothing);
  const type = (typed: object) => write(latest => ({ ...latest, ...typed }));

  const confirm = () => {
    const { answer } = plan;
    if (!answer || !row || !staging) return;
    const pick = saying(async api => {
      // Worked out inside the pick, so a quantity that can't be exact fails before anything is
      // sent. Without a precision of its own the row gets 6 places.
      const actual_quantity = exactQuantity(quantity, row.precision ?? 6);
      // Fields the row lacks are sent as null, so that none of them is left out of the
      // confirmation.
      const facts = Object.fromEntries(confirmed.map(name => [name, row[name] ?? null]));
      await onNewestVersion(api, { business_id: business, version: answer.version }, expected_version =>
        api.inventoryOrderPick(business, answer.line_id, {
          expected_version,
          expected_fulfillment_revision: answer.fulfillment_revision,
          operation_id: operation,
          staging_location_id: staging.id,
          actual_quantity,
          packages: [{ label, quantity: actual_quantity }],
          reason,
          scan_confirmation: { raw_code: row.raw_code, symbology: row.symbology, ...facts },
        }),
      );
    });
    void command.run(pick, () => keep(operation));
  };
  // A pick may also be recorded outside the run above; a result of another shape is passed over.
  useRecorded(result => {
    const found = as(PickReceipt, result);
    if (found) keep(found.operation_id);
  });

  // Any other open write is settled by the page itself.
  const waits = command.isLost && isPick.test(command.open?.path ?? '');
  const disabled = command.busy || command.pending;

  return {
    allowed,
    command,
    disabled,
    /** The pick itself is what nobody knows the outcome of. */
    waits,
    row,
    chooseRow(next: ScanRow) {
      // The old receipt has to go first, as no plan is read while there is one.
      keep(undefined);
      choose({ row: next, round: round + 1 });
    },
    lines,
    line,
    plan,
    staging,
    typed: { quantity, label, reason },
    type,
    confirm,
    receipt,
    key: at,
  };
}
