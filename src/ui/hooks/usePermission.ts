import { useEffect, useState } from 'react';
import type { Guarded, Permission } from '../../platform/permission';
import { openSystemSettings } from '../../platform/systemSettings';
import { useForeground } from './useForeground';

/** The permission to use a part of the device, read anew whenever the person comes back to the app. */
export function usePermission(part: Guarded) {
  const inFront = useForeground();
  const [permission, setPermission] = useState<Permission>();
  useEffect(() => {
    let latest = true;
    const read = async () => {
      const found = await part.permission();
      if (latest) setPermission(found);
    };
    if (inFront) read().catch(() => undefined);
    return () => void (latest = false);
  }, [part, inFront]);

  const ask = () => part.askPermission().then(setPermission);
  const openSettings = permission === 'blocked' ? openSystemSettings : undefined;
  return {
    permission,
    /** Where only the settings can allow it, and the app can open them. */
    openSettings,
    allow: () => void (openSettings ?? ask)().catch(() => undefined),
  };
}
