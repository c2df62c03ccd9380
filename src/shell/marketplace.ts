import { together } from '../base/together';
import { cacheFolder } from '../platform/cacheFolder';
import { monotonicNow } from '../platform/clock';
import { randomUuid, sha256OfBytes, sha256OfText } from '../platform/crypto';
import { fileForm } from '../platform/fileForm';
import { documentFiles } from '../platform/files';
import { onForeground } from '../platform/foreground';
import { nativePrint } from '../platform/nativePrint';
import { printFile } from '../platform/print';
import { onStoredElsewhere, secureStore } from '../platform/secureStore';
import { canShare, shareFile } from '../platform/share';
import { forgetTables } from '../platform/tablePicker';
import { createTolvarAPI } from '../runtime/api';
import { BusinessCountrySelection } from '../runtime/businessCountry';
import { BusinessSync } from '../runtime/businessSync';
import { withBusinessCountryScope } from '../runtime/countryScopedApi';
import type { Owner } from '../runtime/owner';
import { createPrinting } from '../runtime/printing';
import { businessDevReadProof } from '../runtime/readProof';
import { createReportFiles } from '../runtime/reportFiles';
import { createTolvarRuntime } from '../runtime/runtime';
import { ScannerStorage } from '../runtime/scannerStorage';
import { chunkedStorage } from '../runtime/storage/chunkedStorage';
import { photoIntentStorage } from '../runtime/storage/photoIntentStorage';
import { createUnfinished } from '../runtime/unfinished';
import { tolvarDevProfile, tolvarProfile } from '../session/profile';
import { onOutcome } from '../ui/page/useCommand';
import { storeRecorded } from '../ui/page/useDraft';
import type { App } from './useApp';

/** Builds what reaches the marketplace for the person signed in. Like the account, it lives as long as the app. */
function createMarketplace({ session, watchProtocol }: App) {
  const { authGeneration, subscribeAuth, currentUser, businessApiBaseUrl, mobileSessionScope } = session;
  const prefix = `${tolvarProfile()?.storageNamespace}_tolvar`;
  const chunks = chunkedStorage(secureStore, randomUuid, prefix);
  const files = documentFiles('tolvar-photo-intents');
  const storage = photoIntentStorage(chunks, files, sha256OfText, randomUuid, prefix);
  const core = businessDevReadProof(
    session.core,
    () => tolvarDevProfile() !== undefined,
    () => runtime.current(),
    authGeneration,
    // oxlint-disable-next-line no-console
    record => console.info('ZUNA_DEV_SELLER_READ', JSON.stringify(record)),
  );
  const unfinished = createUnfinished(chunks, `${prefix}_unfinished`, onStoredElsewhere);
  const scans = new ScannerStorage(secureStore, sha256OfText);
  const runtime = createTolvarRuntime({
    core,
    storage,
    prefix,
    authGeneration,
    uuid: randomUuid,
    fileForm,
    recorded: (write, result) => together([storeRecorded(unfinished, write), scans.offered(write, result)]),
  });
  const api = createTolvarAPI(runtime, monotonicNow);
  const businessCountrySelection = new BusinessCountrySelection(authGeneration);
  const businessSync = new BusinessSync(session.connectBusinessChanges, runtime.read);

  const printing = createPrinting(secureStore, {
    folder: cacheFolder('zuna-labels'),
    digest: sha256OfBytes,
    newId: randomUuid,
    print: printFile,
    native: nativePrint,
    canShare,
    share: shareFile,
  });

  const reports = createReportFiles({ folder: cacheFolder('zuna-reports'), newId: randomUuid, canShare, share: shareFile });

  const account = { authGeneration, subscribeAuth, currentUser, businessApiBaseUrl, mobileSessionScope };
  const shared = { ...account, runtime, businessSync, watchProtocol, printing, reports, scans, unfinished };
  const owner: Owner = { ...shared, api: withBusinessCountryScope(api, businessCountrySelection.current) };
  const onboardingOwner: Owner = { ...shared, api };

  let signedIn = mobileSessionScope();
  subscribeAuth(() => {
    const before = signedIn;
    signedIn = mobileSessionScope();
    // A session that was only renewed is still the same person's, and so is what they left half written.
    if (signedIn && signedIn === before) return businessCountrySelection.renew();
    businessCountrySelection.reset();
    // Who signs in anew goes on where their session has ended.
    if (!signedIn) void together([runtime.logout(), unfinished.purge()]).catch(() => undefined);
    // Nothing of theirs is left on the device for the next person.
    if (before) void together([scans.purge(), printing.purge(), reports.purge(), forgetTables()]).catch(() => undefined);
  });
  // Whatever screen is open by then.
  onOutcome(({ write, failure }) => void (failure === undefined && scans.sold(write).catch(() => undefined)));
  onForeground(active => {
    if (active) return;
    runtime.leave();
    // The phone may end the app without another word.
    unfinished.keep().catch(() => undefined);
  });

  return { businessCountrySelection, owner, onboardingOwner };
}

let built: ReturnType<typeof createMarketplace> | undefined;
export const marketplaceOf = (app: App) => (built ??= createMarketplace(app));
