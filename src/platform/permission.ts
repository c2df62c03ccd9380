/** Whether a person lets the app use a part of their device. What is blocked can only be allowed in the settings. */
export type Permission = 'granted' | 'askable' | 'blocked';

/** A part of the device that needs a permission. */
export type Guarded = {
  permission(): Promise<Permission>;
  /** Lets the system ask the person, unless it is settled already. */
  askPermission(): Promise<Permission>;
};

type Told = { readonly granted: boolean; readonly canAskAgain: boolean };

const permissionOf = ({ granted, canAskAgain }: Told): Permission =>
  granted ? 'granted' : canAskAgain ? 'askable' : 'blocked';

export const guarded = (told: () => Promise<Told>, ask: () => Promise<Told>): Guarded => ({
  permission: () => told().then(permissionOf),
  askPermission: () => ask().then(permissionOf),
});
