import { createContext, use } from 'react';
import { ensure } from '../base/failure';
import { alone } from '../platform/alone';
import { build } from '../platform/build';
import { randomToken, randomUuid } from '../platform/crypto';
import { http } from '../platform/http';
import { announcedLanguage } from '../platform/locale';
import { secureStore } from '../platform/secureStore';
import { openSocket } from '../platform/socket';
import { createMobileAccessClient } from '../session/access';
import { createSessionClient } from '../session/client';
import { coreAddress, tolvarProductionProfile, tolvarProfile, tolvarSocketRoot } from '../session/profile';
import { createProtocolWatch } from '../session/watch';

/** Builds what lives as long as the app and knows the account. The marketplace is built on top of it, once it is needed. */
export function createApp() {
  const session = createSessionClient({
    profile: tolvarProfile,
    baseUrl: coreAddress,
    socketRoot: tolvarSocketRoot,
    packageId: build.packageId,
    appVersion: build.versionName,
    http,
    store: secureStore,
    openSocket,
    alone,
    randomUuid,
    randomToken,
    language: announcedLanguage,
  });
  const { authGeneration, subscribeAuth, businessApiBaseUrl, accessToken, expectUser } = session;
  // Who it is, the first page needs to know before all else: asked now, it is there once that is drawn.
  subscribeAuth(() => accessToken() && expectUser());

  const watchProtocol = createProtocolWatch({
    generation: authGeneration,
    token: async () => accessToken(),
    enabled: () => accessToken() !== undefined,
    baseUrl: businessApiBaseUrl,
    socketRoot: tolvarSocketRoot,
    subscribe: listener => subscribeAuth(() => listener(authGeneration())),
    openSocket,
  });

  const passwordlessAccess = createMobileAccessClient({
    baseUrl: businessApiBaseUrl,
    binding: session.binding,
    generation: authGeneration,
    allowed: () => tolvarProductionProfile() !== undefined,
    finish: session.finishAccess,
    http,
    store: secureStore,
    randomUuid,
    randomToken,
  });

  return { session, passwordlessAccess, watchProtocol };
}

export type App = ReturnType<typeof createApp>;

export const AppContext = createContext<App | undefined>(undefined);

/** The account's long-lived objects, for the screens of the shell itself. */
export function useApp(): App {
  const app = use(AppContext);
  ensure(app, 'APP_REQUIRED');
  return app;
}
