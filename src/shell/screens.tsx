import type { ComponentType } from 'react';
import { AccountCredentials } from './account/AccountCredentials';
import { Settings } from './account/Settings';
import { Home } from './Home';
import type { ScreenProps } from './place';

/** Each screen by its name. */
const screens: Readonly<Record<string, ComponentType<ScreenProps>>> = {
  settings: Settings,
  accountSecurity: AccountCredentials,
};

/** A name without a screen shows the home. */
export const screenOf = (name: string): ComponentType<ScreenProps> =>
  Object.hasOwn(screens, name) ? screens[name]! : Home;
