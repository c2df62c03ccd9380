import { monotonicNow } from '../platform/clock';
import { randomUuid, sha256OfText } from '../platform/crypto';
import { fileForm } from '../platform/fileForm';
import { documentFiles } from '../platform/files';
import { onForeground } from '../platform/foreground';
import { secureStore } from '../platform/secureStore';
import { createTolvarAPI } from '../runtime/api';
import { BusinessCountrySelection } from '../runtime/businessCountry';
import { BusinessSync } from '../runtime/businessSync';
import { withBusinessCountryScope } from '../runtime/countryScopedApi';
import type { Owner } from '../runtime/owner';
import { businessDevReadProof } from '../runtime/readProof';
import { createTolvarRuntime } from '../runtime/runtime';
import { chunkedStorage } from '../runtime/storage/chunkedStorage';
import { photoIntentStorage } from '../runtime/storage/photoIntentStorage';
import { tolvarDevProfile, tolvarProfile } from '../session/profile';
import type { App } from './useApp';

/** Builds what reaches the marketplace for the person signed in. Like the account, it lives as long as the app. */
export function createMarketplace({ session, watchProtocol }: App) {
  const { authGeneration, subscribeAuth, currentUser } = session;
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
  const runtime = createTolvarRuntime({
    core,
    storage,
    prefix,
    authGeneration,
    uuid: randomUuid,
    fileForm,
  });
  const api = createTolvarAPI(runtime, monotonicNow);
  const businessCountrySelection = new BusinessCountrySelection(authGeneration);
  const businessSync = new BusinessSync(session.connectBusinessChanges, runtime.read);

  const shared = { runtime, businessSync, authGeneration, subscribeAuth, currentUser, watchProtocol };
  const owner: Owner = { ...shared, api: withBusinessCountryScope(api, businessCountrySelection.current) };
  const onboardingOwner: Owner = { ...shared, api };

  subscribeAuth(() => void runtime.logout().catch(() => undefined));
  onForeground(active => !active && runtime.leave());

  return { businessCountrySelection, owner, onboardingOwner };
}
