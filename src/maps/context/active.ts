/*
 * Gives the current context to two kinds of readers: plain functions read the module's own
 * variable, and screens read a React context. Nothing here links the two, so setting one doesn't
 * change the other. The getters normalize a code at each reading and give null while no context is
 * set.
 */
import { createContext, use } from 'react';
import { normalizeCurrencyCode } from '../../ui/words/money';
import type { MobileAppContext } from './appContext';
import { normalizeBrandCode, normalizeCountryCode, normalizeDialCode } from './codes';

let active: MobileAppContext | null = null;

/**
 * Null clears it. Assigning the variable redraws no screen, so a reader sees the change only when
 * it asks again.
 */
export const setActiveMobileAppContext = (next: MobileAppContext | null): void => void (active = next);
export const getActiveMobileAppContext = (): MobileAppContext | null => active;

export const getActiveMobileAppContextCountryCode = () => normalizeCountryCode(active?.country_code);
export const getActiveMobileAppContextBrandLabel = () => normalizeBrandCode(active?.brand_code);
export const getActiveMobileAppContextCurrency = () => normalizeCurrencyCode(active?.currency?.currency_code) ?? null;
export const getActiveMobileAppContextDialCode = () => normalizeDialCode(active?.phone?.dial_code);

/** What a screen knows of the context, and of the search for it. */
type ContextView = {
  readonly context: MobileAppContext | null;
  readonly ready: boolean;
  readonly status: string;
  readonly initialResolutionComplete: boolean;
  readonly freshCountryCode: string | null;
  readonly resolvedLocation: unknown;
  readonly refresh: () => Promise<MobileAppContext | null>;
  readonly locationIssue: string | null;
};

export const MobileAppContextReactContext = createContext<ContextView | null>(null);

/** Where nobody looks for a context there is none, and nothing to wait for. */
export const useMobileAppContext = (): ContextView =>
  use(MobileAppContextReactContext) ?? {
    context: null,
    ready: true,
    status: 'blocked',
    initialResolutionComplete: true,
    freshCountryCode: null,
    resolvedLocation: null,
    // Answers at once with null, so a caller can await it just as it would a real search.
    refresh: async () => null,
    locationIssue: 'context_error',
  };
