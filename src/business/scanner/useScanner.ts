/*
 * Ties a ScannerDraft to a screen: the draft resolves codes through the API and keeps its rows in
 * the phone's scans, and a signal makes the screen render whenever its state changes.
 */
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { signal } from '../../base/signal';
import type { Owner } from '../../runtime/owner';
import type { ScanBinding } from '../../runtime/records/scans';
import { ScannerDraft } from '../../runtime/scannerDraft';
import { useOwner } from '../../ui/hooks/useOwner';
import type { Work } from '../../ui/page/Workplace';

function createScanner({ api, scans }: Owner) {
  const changes = signal();
  const draft = new ScannerDraft({
    resolve: (business, body) => api.resolveScan(business, body),
    persist: (binding, rows) => scans.write(binding, rows),
    restore: binding => scans.read(binding),
    denied: business => scans.purgeBusiness(business),
    changed: changes.notify,
  });
  return { draft, subscribe: changes.subscribe, current: () => draft.state };
}

/**
 * The codes that a person reads for one purpose. Without a binding nothing can be read, and after a refusal not before
 * the rights in the business were read anew.
 */
export function useScanner({ context }: Work, binding: ScanBinding | undefined, onDenied: () => void) {
  const owner = useOwner();
  const [{ draft, subscribe, current }] = useState(() => createScanner(owner));
  const state = useSyncExternalStore(subscribe, current);
  // Always calls the newest onDenied, without a new function from the caller running the effect
  // again.
  const deny = useEffectEvent(onDenied);
  const { denied } = state;
  useEffect(() => {
    if (denied) deny();
  }, [denied]);
  // As text, an equal binding in a new object doesn't bind the draft again.
  const bound = binding && JSON.stringify(binding);
  // A newly read context binds again even when the binding is the same, which lets scanning go on
  // after a refusal.
  useEffect(() => draft.bind(context && bound ? (JSON.parse(bound) as ScanBinding) : undefined), [draft, bound, context]);
  useEffect(() => () => draft.bind(undefined), [draft]);
  return { draft, ...state };
}
