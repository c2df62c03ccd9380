import { failureMessage, refusalDetail, unclearFailure } from './failure';

const serverCode = /^[\w.-]{1,120}$/;
const runtimeCode = /^TOLVAR_[A-Z_]+$/;

/** Codes of this app that screens tell apart. Any other counts as an unclear failure. */
const knownCodes = new Set([
  'PERSON_PROFILE_ORIGINAL_NOT_SENT_RETRY_AVAILABLE',
  'PERSON_PROFILE_ORIGINAL_UNRESOLVED',
  'PERSON_PROFILE_ORIGINAL_SCOPE_REQUIRED',
  'EXACT_BUYER_PROFILE_ORIGINAL_REQUIRED',
  'MEMBERSHIP_GRANT_INTERVAL_INVALID',
  'MEMBERSHIP_FACILITY_SCOPE_DENIED',
  'MEMBERSHIP_MARKET_SCOPE_DENIED',
  'HELPER_DRAFT_SCOPE_REQUIRED',
  'CODE_DRAFT_REQUIRED',
  'PROFILE_ORIGINAL_RESULT_UNRESOLVED',
  'PROFILE_ORIGINAL_PENDING_INTENT_REQUIRED',
  'PROFILE_ORIGINAL_READBACK_SCOPE_REQUIRED',
  'MANAGEMENT_ORIGINAL_RESULT_UNRESOLVED',
  'MANAGEMENT_ORIGINAL_PENDING_INTENT_REQUIRED',
  'MANAGEMENT_ORIGINAL_READBACK_SCOPE_REQUIRED',
  'LIFECYCLE_ORIGINAL_RESULT_NOT_FOUND_RETRY_AVAILABLE',
  'IMPORT_FILE_SIZE_LIMIT',
  'LABEL_CURRENT_DELIVERY_DENIED',
  'PDF_SHARE_UNAVAILABLE',
  'PRINT_RECOVERY_FULL_FORGET_OLD_POINTER',
  'SYSTEM_PRINT_STATUS_UNAVAILABLE',
  'STORAGE_PREVIEW_STALE',
]);

/** The one code that screens show and compare, from any failure: the server's own word counts before ours. */
export function errorCode(failure: unknown): string {
  const detail = refusalDetail(failure);
  if (detail !== undefined && serverCode.test(detail)) return detail;
  const message = failureMessage(failure) ?? '';
  return runtimeCode.test(message) || knownCodes.has(message) ? message : unclearFailure;
}
