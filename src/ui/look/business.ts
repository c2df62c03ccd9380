/*
 * Gives components two contexts to read and a table of React Native styles, `b`, in the colours of
 * the business palette. A component finds the nearest provider above it through `use`, so nothing
 * has to be handed down as props. styles.ts lays many entries of `b` over the plain table to build
 * the `business` look; entries such as `header`, `nav`, `tab` and `choice` aren't taken up there,
 * so a view that wants them has to name them itself. The palette is exported again here, which
 * lets a view take colours and styles from one import.
 */
import { createContext, type ReactNode, use } from 'react';
import { StyleSheet } from 'react-native';
import type { Language } from '../../base/texts';
import { businessColors as colors } from '../tokens/colors';

export { businessColors } from '../tokens/colors';

/** What puts a place into the business look. */
export type BusinessVisual = {
  /**
   * One language for the whole subtree under a provider; a reader takes it from here instead of
   * choosing its own.
   */
  language: Language;
  /** Changes with the person signed in: what a view remembers under an older one is forgotten. */
  identity: string;
  /** At the right end of a header whose page has no toolbar of its own. */
  toolbar: ReactNode;
};

/**
 * The default is `undefined`, not a filled object, so a component with no provider above it can
 * tell that it stands outside. React compares context values by identity: a provider that builds a
 * new object on each render makes every reader render again, even when the three fields are the
 * same.
 */
export const BusinessVisualContext = createContext<BusinessVisual | undefined>(undefined);
/**
 * Gives `undefined` where no provider stands above, and a caller has to handle that before it
 * reads a field.
 */
export const useBusinessVisual = (): BusinessVisual | undefined => use(BusinessVisualContext);

/** Whether a button stands in a menu's row of actions. */
export const BusinessMenuContext = createContext(false);

/** The business styles, laid over the kit's. */
export const b = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 20,
    paddingTop: 10,
    paddingBottom: 6,
    backgroundColor: colors.canvas,
  },
  icon: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  card: { borderColor: colors.border, borderRadius: 12, padding: 16, marginVertical: 5 },
  heading: { fontSize: 17, lineHeight: 23, fontWeight: '700', color: colors.text },
  button: {
    minHeight: 52,
    borderWidth: 1,
    borderRadius: 12,
    backgroundColor: colors.accent,
    borderColor: colors.accent,
  },
  secondary: { backgroundColor: colors.surface, borderColor: colors.border },
  buttonText: {
    fontSize: 15,
    lineHeight: 21,
    color: colors.text,
    fontWeight: '600',
    flexShrink: 1,
    textAlign: 'center',
  },
  field: { marginVertical: 6, gap: 6 },
  label: { fontSize: 13, lineHeight: 19, color: colors.muted, flexShrink: 1 },
  input: {
    minHeight: 50,
    borderRadius: 10,
    borderColor: colors.border,
    backgroundColor: colors.surface,
    paddingHorizontal: 14,
    fontSize: 15,
    lineHeight: 21,
    color: colors.text,
  },
  value: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 12,
    rowGap: 2,
    marginVertical: 4,
  },
  valueTitle: { flex: 1, minWidth: 88 },
  valueText: { fontSize: 15, lineHeight: 21, color: colors.text, textAlign: 'right', maxWidth: '64%', flexShrink: 1, marginLeft: 'auto' },
  notice: { fontSize: 14, lineHeight: 20, color: colors.muted },
  status: {
    alignSelf: 'flex-start',
    borderRadius: 20,
    backgroundColor: colors.soft,
    paddingHorizontal: 12,
    paddingVertical: 4,
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '600',
    color: colors.text,
  },
  menu: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, maxWidth: '100%' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  cell: { width: '48%', flexGrow: 1 },
  nav: {
    minHeight: 74,
    flexDirection: 'row',
    gap: 4,
    paddingHorizontal: 4,
    paddingVertical: 6,
    borderTopWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.surface,
  },
  tab: {
    flex: 1,
    minWidth: 44,
    minHeight: 60,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
  },
  tabText: { fontSize: 12, lineHeight: 17, color: colors.text, textAlign: 'center' },
  choice: {
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: 12,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 8,
    backgroundColor: colors.surface,
  },
  choiceText: { fontSize: 15, lineHeight: 21, color: colors.text, flexGrow: 1, flexShrink: 1 },
});
