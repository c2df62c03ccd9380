import { fail } from '../../base/failure';

/** The stores that there can be on a device, and where the photos in each come from. */
const provenances: Readonly<Record<string, string>> = {
  tolvar_dev_business: 'DEVICE_APP_CAMERA_DEV',
  tolvar_dev_business_tolvar: 'DEVICE_APP_CAMERA_DEV',
  zuna_production_business_tolvar: 'DEVICE_APP_CAMERA',
};

export const namespaceRequired = 'BUSINESS_STORAGE_NAMESPACE_REQUIRED';

export const businessStorageKey = (key: string, namespace: string): boolean =>
  Object.hasOwn(provenances, namespace) &&
  key.startsWith(`${namespace}_`) &&
  /^[\w.-]{1,200}$/.test(key.slice(namespace.length + 1));

export const businessPhotoProvenance = (namespace: string): string =>
  Object.hasOwn(provenances, namespace) ? provenances[namespace]! : fail(namespaceRequired);
