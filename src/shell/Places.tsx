import { createElement, useState } from 'react';
import { useApp } from './app';
import { home, opened, type Place } from './place';
import { screenOf } from './screens';

/** The one screen on view. There is no way back but to the home. */
export default function Places({ onSignOut }: { onSignOut: () => void }) {
  const { session } = useApp();
  const [place, go] = useState<Place>(home);
  return createElement(screenOf(place.screen), {
    place,
    go,
    open: wish => go(opened(wish, session.authGeneration())),
    back: () => go({ ...home, business: place.business }),
    signOut: onSignOut,
  });
}
