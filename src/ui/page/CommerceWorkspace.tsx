import { Activity, type ComponentType, type ReactNode, useState } from 'react';
import { identity } from '../../base/ids';
import { type RegisterLeaveGuard, useLeaving } from './leaveGuard';

/** A tab on the way that a person took, and the record that it shows. */
export type Stop = { readonly tab: string; readonly about?: string | undefined };
export type Trail = readonly Stop[];

/** How a person gets from one tab to another. All but `follow` and `lead` ask first whether something would be lost. */
export type Way = {
  /** The tab on view. */
  readonly here: Stop;
  show(tab: string, about?: string): void;
  /** Goes on to what has just come about here: nothing is left behind. */
  follow(tab: string, about?: string): void;
  /** Takes a person along by itself, unless they have gone anywhere since the workspace opened. */
  lead(tab: string, about?: string): void;
  /** To the tab before, and from the first one out of the workspace. */
  back(): void;
  /** For a tab's own ways: goes on once nothing would be lost. */
  leave(go: () => void): void;
  /** Lets a tab be asked. */
  readonly registerLeaveGuard: RegisterLeaveGuard;
};

/** What a person's part in the marketplace brings into the workspace. */
export type Side<Desk, Host> = {
  /** What lies behind a person who goes on to another tab. */
  onward(trail: Trail, next: Stop): Trail;
  /** Reads what all tabs need, and lays it before each of them. */
  readonly Desks: ComponentType<{ way: Way; host: Host; children: (deskAt: (stop: Stop) => Desk) => ReactNode }>;
  readonly Tab: ComponentType<{ desk: Desk }>;
  /** Comes up over any tab. */
  readonly Prompt?: ComponentType<{ desk: Desk }>;
};

type Props<Desk, Host> = {
  side: Side<Desk, Host>;
  /** Where the workspace stands. */
  host: Host;
  start: Trail;
  /** Leaves the workspace. */
  exit(): void;
};

/** What a person does in the marketplace, a tab at a time, each with its own page: whichever side is theirs. */
export function CommerceWorkspace<Desk, Host>({ side, host, start, exit }: Props<Desk, Host>) {
  const { Desks, Tab, Prompt, onward } = side;
  const [begun] = useState(start);
  const [trail, go] = useState(begun);
  const { registerLeaveGuard, leave } = useLeaving();
  const here = trail.at(-1)!;
  const follow = (tab: string, about?: string) => go(latest => onward(latest, { tab, about }));
  const way: Way = {
    here,
    show: (tab, about) => leave(() => follow(tab, about)),
    follow,
    lead: (tab, about) => go(latest => (latest === begun ? onward(latest, { tab, about }) : latest)),
    back: () => leave(trail.length > 1 ? () => go(trail.slice(0, -1)) : exit),
    leave,
    registerLeaveGuard,
  };
  return (
    <Desks way={way} host={host}>
      {deskAt => (
        <>
          {Prompt && <Prompt desk={deskAt(here)} />}
          {trail.map((stop, step) => (
            // Whoever comes back finds a tab as they left it.
            <Activity key={identity(step, stop.tab)} mode={stop === here ? 'visible' : 'hidden'}>
              <Tab desk={deskAt(stop)} />
            </Activity>
          ))}
        </>
      )}
    </Desks>
  );
}
