import { useEffect } from 'react';
import { build } from '../../platform/build';
import type { AppRole } from '../../session/release';
import { installedRelease, startupUpdateSession } from '../../session/update';

/** Looks once for a newer release of the app. */
export function useStartupUpdateCheck(role: AppRole): void {
  useEffect(() => {
    const { packageId, versionCode, configuration } = build;
    const installed = installedRelease(role, 'android', packageId, versionCode, configuration['releaseProfile']);
    void startupUpdateSession.check(installed);
  }, [role]);
}
