import { base64Size } from '../../base/bytes';
import { ensure } from '../../base/failure';
import { isDigest } from '../../base/ids';
import type { PhotoPayload } from '../../runtime/photo';
import { tolvarProductionProfile } from '../../session/profile';
import { largestPhoto } from './imageProof';

const production = tolvarProductionProfile() !== undefined;

/** What photos and positions say of where they come from: only a production build's count as real. */
export const CAMERA_PROVENANCE = production ? 'DEVICE_APP_CAMERA' : 'DEVICE_APP_CAMERA_DEV';
export const LOCATION_PROVENANCE = production ? 'DEVICE_LOCATION_PIPELINE' : 'DEVICE_LOCATION_PIPELINE_DEV';

/** The photo as every write carries it. */
export function photoPayload(content_base64: string, sha256: string, captured_at: string, source: string): PhotoPayload {
  ensure(source === 'CURRENT_APP_CAMERA', 'CURRENT_APP_CAMERA_REQUIRED');
  const valid = base64Size(content_base64) <= largestPhoto && isDigest(sha256);
  ensure(valid, 'CAMERA_IMAGE_TOO_LARGE_OR_INVALID');
  return { content_base64, sha256, capture_provenance: CAMERA_PROVENANCE, app_capture: { source, captured_at } };
}

export type DeviceLocationFix = {
  readonly lat: number;
  readonly lon: number;
  /** In metres. */
  readonly accuracy: number;
  /** Milliseconds since 1970. */
  readonly timestamp: number;
};

const oldestFix = 60000;

/** Where a delivery was proved: a fix of the last minute, and none that an app made up. */
export function deliveryLocation(fix: DeviceLocationFix | undefined, mocked: boolean | undefined, now = Date.now()) {
  const age = now - (fix?.timestamp ?? Number.NaN);
  const measured = fix && Number.isFinite(fix.accuracy) && fix.accuracy > 0 && age >= 0 && age <= oldestFix;
  ensure(measured && mocked === false, 'CURRENT_DEVICE_PIPELINE_FIX_REQUIRED');
  return {
    lat: String(fix.lat),
    lon: String(fix.lon),
    accuracy_m: String(fix.accuracy),
    confidence: '1',
    observed_at: new Date(fix.timestamp).toISOString(),
    provenance: LOCATION_PROVENANCE,
    device_location: { pipeline_contract: 'DRIVER_CANONICAL_LOCATION_PIPELINE', mocked },
  };
}

export type DeliveryLocation = ReturnType<typeof deliveryLocation>;
