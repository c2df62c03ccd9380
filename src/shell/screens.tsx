import { type ComponentType, lazy } from 'react';
import { Home } from './Home';
import type { ScreenProps } from './place';

const Settings = lazy(() => import('./account/Settings'));
const AccountCredentials = lazy(() => import('./account/AccountCredentials'));

/** Each screen by its name. It loads when it is first opened. */
const screens: Readonly<Record<string, ComponentType<ScreenProps>>> = {
  settings: Settings,
  accountSecurity: ({ back }) => <AccountCredentials onBack={back} />,
};

/** A name without a screen shows the home. */
export const screenOf = (name: string): ComponentType<ScreenProps> =>
  Object.hasOwn(screens, name) ? screens[name]! : Home;
