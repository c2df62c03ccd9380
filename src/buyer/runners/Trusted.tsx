/*
 * Reads the runners whom a buyer trusts at one market and lists them, with their availability and
 * rating. The same list serves for choosing a runner, for removing one, or just for looking,
 * depending on which callbacks are passed. A choice is held by the caller, while a removal goes
 * out as a command.
 */
import { identity } from '../../base/ids';
import { ensure } from '../../base/failure';
import type { TrustedRunner } from '../../runtime/records/runners';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import type { Present } from '../../ui/page/Presence';
import type { Command } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { businessCopy } from '../../ui/words/labels';
import { consolidatedText } from '../words';
import { Part } from './Part';

/**
 * Anything but FREE or BUSY, a missing state included, counts as unavailable. The result is a key
 * for consolidatedText, so it must match a word there.
 */
const availability = (state: string | null | undefined) => (state === 'FREE' ? 'free' : state === 'BUSY' ? 'busy' : 'unavailable');

/**
 * An empty name gets the fallback too, not only a missing one.
 */
export const runnerName = ({ public_name }: Pick<TrustedRunner, 'public_name'>): string => public_name || 'Tolvar Boy';

/** Whom a buyer trusts at one market. */
export const useTrusted = (present: Present, venue: string) =>
  useRead(identity(present.key, 'trusted', venue), present, present.actor && (async api => {
    const trusted = await api.trustedKarvo(venue);
    // An answer for another market makes the read fail, so its runners are never listed under this
    // one.
    ensure(trusted.venue_id === venue, 'EXACT_TRUSTED_KARVO_MARKET_REQUIRED');
    return trusted.relations;
  }));

type Props = {
  present: Present;
  venue: string;
  disabled?: boolean;
  /** With it, runners can be taken off the list. */
  command?: Command;
  /** With it, one of them can be asked, and who that is. */
  onSelect?: (runner: string | undefined) => void;
  /**
   * This holds a driver_id, not the relation_id by which the rows are keyed.
   */
  selected?: string | undefined;
};

/** The runners whom a buyer trusts at a market, and whether they have time now. */
export function TrustedRunners({ present, venue, disabled = false, command, onSelect, selected }: Props) {
  const { language } = present;
  const trusted = useTrusted(present, venue);
  // After a failed read, runners that are still held stay listed, but none can be chosen or
  // removed.
  const isClosed = disabled || trusted.failure !== undefined;
  const remove = ({ driver_id, revision: expected_revision }: TrustedRunner) => {
    // The choice is cleared before the removal is sent, so it stays cleared even if that command
    // fails.
    if (driver_id === selected) onSelect?.(undefined);
    // The revision is the one from the listed row, so the request names the state of trust that
    // the buyer saw.
    void command?.run(api => api.trustKarvo(venue, driver_id, { operation: 'REMOVE', expected_revision, reason: 'BUYER_VOLUNTARY_TRUST_REMOVAL' }));
  };
  // The empty notice needs a finished read with no runners, and nothing is said while there is no
  // value yet. A rating of 0 shows no row, and the explicit null keeps a bare 0 from being
  // rendered outside a text element.
  return (
    <Part title={consolidatedText(language, 'trusted')}>
      {trusted.failure !== undefined && <Notice tone="problem" text={consolidatedText(language, 'unavailable')} />}
      {trusted.failure === undefined && trusted.value?.length === 0 && <Notice text={consolidatedText(language, 'empty')} />}
      {trusted.value?.map(runner => (
        <Part key={runner.relation_id} title={runnerName(runner)}>
          <Notice text={consolidatedText(language, availability(runner.availability))} />
          {runner.statistics?.rating ? <Value title={consolidatedText(language, 'rating')} value={`★ ${runner.statistics.rating}`} /> : null}
          {onSelect && (
            <Button
              secondary
              chosen={runner.driver_id === selected}
              title={businessCopy(language, 'choose')}
              disabled={isClosed || !runner.can_select}
              onPress={() => onSelect(runner.driver_id)}
            />
          )}
          {command && <Button secondary title={consolidatedText(language, 'remove')} disabled={isClosed} onPress={() => remove(runner)} />}
        </Part>
      ))}
    </Part>
  );
}
