import { base64OfText } from '../../base/bytes';
import { sha256OfText } from '../../platform/crypto';

type Facts = {
  readonly case_id: string;
  readonly package_id: string;
  readonly package_revision: number;
  readonly holder_user_id: string;
  readonly source_sha256?: string | undefined;
  readonly outcome: string;
  readonly external_reference: string;
  readonly synthetic: boolean;
};

/** What somebody outside said about goods that came back to them, as one document: it is reviewed just as it left the phone. */
export async function externalReturnAck(facts: Facts) {
  const text = JSON.stringify({ schema: 'ZUNA_EXTERNAL_RETURN_ACK_V1', ...facts, occurred_utc: new Date().toISOString() });
  return {
    acknowledgement_content_base64: base64OfText(text),
    acknowledgement_sha256: await sha256OfText(text),
  };
}
