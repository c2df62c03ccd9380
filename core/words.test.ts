// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { loadWords, type Subject, subjects, TOLVAR_TRANSLATIONS } from '../src/catalogue';
import { freshnessText } from '../src/ui/words/freshness';
import { paymentText, usedPhotoCode } from '../src/ui/words/recovery';

/** The pages that meet these say it in words of their own. */
const saidThere = [
  usedPhotoCode,
  'OFFER_NOT_ELIGIBLE',
  'VENUE_CORRECTION_FACTS_REQUIRED',
  'access_not_approved',
  'account_details_invalid',
  'offer_content_invalid',
  'password_too_short',
  'phone_already_registered',
  'phone_invalid',
];

/** No screen sends a request that meets these; couriers and market runners have none. */
const broken = `
  A2_SOURCE_UNAVAILABLE PAYROLL_CORRECTION_REQUIRED PICKUP_INCOMPLETE RECEIPT_CODE_REQUIRED SALE_LINES_REQUIRED
  SALE_PAYMENT_METHOD_REQUIRED STAFF_HANDOFF_RECIPIENT_REQUIRED acknowledgement_digest_mismatch
  allocation_targets_required application_place_unknown body_invalid body_too_complex body_too_large
  business_city_unknown can_fulfill_required catalog_territory_invalid catalogue_sort_invalid code_kind_unknown
  confirmation_required current_app_camera_required dispatch_mode_invalid duty_evidence_invalid export_format_unknown
  fault_unknown freshness_evidence_invalid goods_evidence_invalid habit_unknown import_columns_invalid
  import_decision_unknown import_file_required import_format_unknown installation_required label_event_unknown
  label_part_unknown label_selection_invalid label_template_invalid lines_required location_code_invalid
  management_kind_unknown map_node_unknown market_unknown mode_required offer_photos_unknown offer_place_unknown
  offer_product_unknown offer_state_unknown onboarding_step_invalid operation_id_invalid order_line_unknown
  packages_required page_invalid paper_unknown payment_route_required person_seen_required person_unknown
  photo_digest_mismatch problem_invalid readback_request_invalid reporting_timezone_invalid review_invalid
  runner_task_incomplete scan_mode_unknown stock_items_invalid stock_state_invalid stock_unit_unknown
  storage_facility_invalid storage_kind_invalid storage_locations_required storage_plan_invalid trusted_runner_known
  work_offer_missing
`.trim().split(/\s+/);

/** A revision says that something has changed. */
const isSaid = (code: string) =>
  /REVISION|STALE|CHANGED|CONFLICT/i.test(code) ||
  [freshnessText('en', code), paymentText('en', code), TOLVAR_TRANSLATIONS['en']![`tolvar.blocker.${code}`], TOLVAR_TRANSLATIONS['en']![code]].some(Boolean);

// Collects the codes from the service's sources and expects those without words to be exactly the
// two lists above. That cuts both ways: a new code without words fails, and so does a listed code
// that has been given words or is no longer refused with. A code that stands in both lists fails
// too, because only the found side loses its duplicates.
test('what the service refuses has words for whoever meets it by pressing what a screen offers', async () => {
  // `isSaid` looks words up without waiting for anything, so the words of all subjects are loaded
  // first.
  await loadWords(...(Object.keys(subjects) as Subject[]));
  // The path is relative, so the tests have to be started from the folder that holds `core`. Tests
  // are left out, or a code that only they mention would count.
  const files = readdirSync('core', { recursive: true, encoding: 'utf8' }).filter(name => name.endsWith('.ts') && !name.endsWith('.test.ts'));
  // From `refuse(409, 'some_code'` this keeps `some_code`. The status has to be one of these four
  // numbers, and the code a literal in single quotes on the same line; a refusal written in
  // another way isn't noticed here.
  const found = files.flatMap(name => [...readFileSync(`core/${name}`, 'utf8').matchAll(/refuse\((?:409|413|422|429), '([\w]+)/g)].map(([, code]) => code!));
  // With 401, 403 and 404 a person reads that they may not, or that it is gone.
  expect([...new Set(found)].filter(code => !isSaid(code)).toSorted()).toEqual([...saidThere, ...broken].toSorted());
});
