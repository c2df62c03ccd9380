import type { ComponentType } from 'react';
import { AccountCredentials } from './account/AccountCredentials';
import { Settings } from './account/Settings';
import { Home } from './Home';
import type { Place, ScreenProps } from './place';
import { Products } from './Products';

/** Each screen by its name. */
const screens: Readonly<Record<string, ComponentType<ScreenProps>>> = {
  settings: Settings,
  accountSecurity: AccountCredentials,
  seller: Products,
};

/** A name without a screen shows the home, and so do the orders of a seller for now. */
export const screenOf = ({ screen, tab }: Place): ComponentType<ScreenProps> =>
  Object.hasOwn(screens, screen) && !(screen === 'seller' && tab === 'portions') ? screens[screen]! : Home;
