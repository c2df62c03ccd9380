import { createContext } from 'react';
import type { View } from 'react-native';

/** Brings a piece of the page into sight, if there is something in it and it is still `wanted`. */
export const RevealContext = createContext<(piece: View, wanted: () => boolean, animated?: boolean) => void>(() => undefined);
