import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { access } from './access';
import { accounts } from './accounts';
import { switches } from './faults';
import { type Handler, serve } from './http';
import { market } from './market';
import { workSwitches } from './market/workOffers';
import { releases, releaseSwitches } from './release';
import { createSite } from './site';
import { attachSockets, sockets } from './sockets';
import { World } from './world';

type Options = {
  /** 0 picks a free one. */
  readonly port: number;
  /** The folder of the app built for the browser. */
  readonly site?: string;
  /** Milliseconds until support has reviewed a request for access without a password. */
  readonly approveAfter?: number;
  /** Milliseconds between the offers of work that come by themselves; none do unless it is given. */
  readonly workEvery?: number;
  /** Whether faults, offers of work and releases may be asked for. */
  readonly faults?: boolean;
};

const allSwitches = [...switches, ...workSwitches, ...releaseSwitches];

/** Starts a core service with a demo market of its own, and gives its address. */
export async function startCore({ port, site, approveAfter = 3000, workEvery = 0, faults = false }: Options) {
  const world = new World({ approveAfter, workEvery });
  const addresses: readonly (readonly [beginning: string, handler: Handler])[] = [
    ['/api/tolvar/', serve(world, '/api/tolvar', market)],
    ['/api/', serve(world, '/api', [...accounts, ...access])],
    ['/downloads/', serve(world, '', releases)],
    ...(faults ? ['/faults', '/ledger', '/work-offers', '/releases'].map(path => [path, serve(world, '', allSwitches)] as const) : []),
    ['/', site === undefined ? serve(world, '', []) : createSite(site)],
  ];

  const server = createServer((incoming, outgoing) => {
    const [, handler] = addresses.find(([beginning]) => incoming.url?.startsWith(beginning)) ?? [];
    if (handler) handler(incoming, outgoing).catch(() => outgoing.destroy());
    else outgoing.writeHead(400).end();
  });
  attachSockets(server, world);

  await new Promise<void>((resolve, reject) => {
    server.once('error', (failure: NodeJS.ErrnoException) => {
      const taken = `Port ${port} is taken by another program. Choose another one, for example: PORT=${port + 1} npm start`;
      reject(failure.code === 'EADDRINUSE' ? new Error(taken) : failure);
    });
    server.listen(port, '127.0.0.1', resolve);
  });

  return {
    // Not "localhost": another program may listen on the same port of its other address.
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    async close() {
      const closed = new Promise(resolve => server.close(resolve));
      world.the(sockets).close(() => true);
      server.closeAllConnections();
      await closed;
    },
  };
}
