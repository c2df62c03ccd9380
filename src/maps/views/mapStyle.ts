import { useEffect, useState } from 'react';
import { onForeground } from '../../platform/foreground';
import { type MapPacks, mapPacks, type MapStyle, onOfflineMapsChanged } from '../packs';
import { applyPassengerSoftNavigationMapTheme } from './theme';

/** The style of a country's installed pack, in the app's look, or none while it can't be drawn. */
export async function resolveOfflineMapStyle(
  { getInstalledMapPackInfo, getInstalledMapStyle }: Pick<MapPacks, 'getInstalledMapPackInfo' | 'getInstalledMapStyle'>,
  country: string,
  language: string,
): Promise<MapStyle | null> {
  try {
    const { version } = await getInstalledMapPackInfo(country);
    const style = version ? await getInstalledMapStyle(country, version) : null;
    return style && applyPassengerSoftNavigationMapTheme(style, language);
  } catch {
    return null;
  }
}

export type StyleAnswer = {
  readonly styleURL: MapStyle | null;
  /** Whether it is known by now what there is to draw. */
  readonly ready: boolean;
};

const unknown: StyleAnswer = { styleURL: null, ready: false };
const answers = new Map<string, StyleAnswer>();

/** The last answer stays as it is when nothing has changed: another style would draw the map anew. */
function remember(key: string, styleURL: StyleAnswer['styleURL']): StyleAnswer {
  const last = answers.get(key);
  if (last && JSON.stringify(last.styleURL) === JSON.stringify(styleURL)) return last;
  const answer = { styleURL, ready: true };
  answers.set(key, answer);
  return answer;
}

/** The style with which a map of a country is drawn. It follows what is installed. */
export function useOfflineVectorMapPackStyleUrl(country: string, language: string): StyleAnswer {
  const key = `${country.trim().toUpperCase()} ${language}`;
  const [held, hold] = useState<{ key: string; answer: StyleAnswer }>();

  useEffect(() => {
    let shown = true;
    const refresh = async () => {
      const style = await resolveOfflineMapStyle(mapPacks, country, language);
      if (shown) hold({ key, answer: remember(key, style) });
    };
    void refresh();
    const ends = [onOfflineMapsChanged(() => void refresh()), onForeground(front => front && void refresh())];
    return () => {
      shown = false;
      for (const end of ends) end();
    };
  }, [key, country, language]);

  return held?.key === key ? held.answer : (answers.get(key) ?? unknown);
}
