import { createContext, use } from 'react';
import { ensure } from '../base/failure';
import { build } from '../platform/build';
import { monotonicNow } from '../platform/clock';
import { randomToken, randomUuid, sha256OfText } from '../platform/crypto';
import { fileForm } from '../platform/fileForm';
import { documentFiles } from '../platform/files';
import { secureStore } from '../platform/secureStore';
import { openSocket } from '../platform/socket';
import { createTolvarAPI } from '../runtime/api';
import { BusinessCountrySelection } from '../runtime/businessCountry';
import { BusinessSync } from '../runtime/businessSync';
import { withBusinessCountryScope } from '../runtime/countryScopedApi';
import type { Owner } from '../runtime/owner';
import { businessDevReadProof } from '../runtime/readProof';
import { createTolvarRuntime } from '../runtime/runtime';
import { chunkedStorage } from '../runtime/storage/chunkedStorage';
import { photoIntentStorage } from '../runtime/storage/photoIntentStorage';
import { createMobileAccessClient } from '../session/access';
import { createSessionClient } from '../session/client';
import {
  coreAddress,
  tolvarDevProfile,
  tolvarProductionProfile,
  tolvarProfile,
  tolvarSocketRoot,
} from '../session/profile';
import { createProtocolWatch } from '../session/watch';

/** Builds everything that lives as long as the app: the account first, then the marketplace on top of it. */
export function createApp() {
  const session = createSessionClient({
    profile: tolvarProfile,
    baseUrl: coreAddress,
    socketRoot: tolvarSocketRoot,
    packageId: build.packageId,
    appVersion: build.versionName,
    store: secureStore,
    openSocket,
    randomUuid,
    randomToken,
  });
  const { authGeneration, subscribeAuth, currentUser, businessApiBaseUrl, accessToken } = session;

  const watchProtocol = createProtocolWatch({
    generation: authGeneration,
    token: async () => accessToken(),
    enabled: () => accessToken() !== undefined,
    baseUrl: businessApiBaseUrl,
    socketRoot: tolvarSocketRoot,
    subscribe: listener => subscribeAuth(() => listener(authGeneration())),
    openSocket,
  });

  const access = createMobileAccessClient({
    baseUrl: businessApiBaseUrl,
    binding: session.binding,
    generation: authGeneration,
    allowed: () => tolvarProductionProfile() !== undefined,
    finish: session.finishAccess,
    store: secureStore,
    randomUuid,
    randomToken,
  });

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
  const businessCountry = new BusinessCountrySelection(authGeneration);
  const businessSync = new BusinessSync(session.connectBusinessChanges, runtime.read);

  const shared = { runtime, businessSync, authGeneration, subscribeAuth, currentUser, watchProtocol };
  const owner: Owner = { ...shared, api: withBusinessCountryScope(api, businessCountry.current) };
  const onboardingOwner: Owner = { ...shared, api };

  return { session, access, businessCountry, owner, onboardingOwner };
}

export type App = ReturnType<typeof createApp>;

export const AppContext = createContext<App | undefined>(undefined);

/** The app's long-lived objects, for the screens of the shell itself. */
export function useApp(): App {
  const app = use(AppContext);
  ensure(app, 'APP_REQUIRED');
  return app;
}
