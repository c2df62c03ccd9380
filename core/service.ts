import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { access } from './access';
import { accounts } from './accounts';
import { journal } from './books/journal';
import { sales } from './books/sales';
import { endpoints } from './endpoints';
import { switches } from './faults';
import { planSwitches } from './delivery/switches';
import { shownCodes } from './handoff/codes';
import { type Handler, serve } from './http';
import { life, lifeSwitches } from './life';
import { health, mapPacks } from './maps/packRoutes';
import { roads } from './maps/roads';
import { workSwitches } from './orders/workOffers';
import { isMeant, protect } from './pages';
import { releases, releaseSwitches } from './release';
import { printable } from './printable';
import type { Route } from './router';
import { createSite } from './site';
import { attachSockets, sockets } from './sockets';
import { books } from './stock/books';
import { codes } from './stock/codes';
import { World } from './world';

type Options = {
  /** 0 picks a free one. */
  readonly port: number;
  /** The folder of the app built for the browser. */
  readonly site?: string;
  /** That of the app for the other sides of the market. It has the next port: a browser keeps one session for an address. */
  readonly sides?: string | undefined;
  /** Milliseconds until support has reviewed a request for access without a password. */
  readonly approveAfter?: number;
  /** Whether the other people of the market order, pay and come for goods by themselves. */
  readonly lively?: boolean;
  /** Names under which the service is reached, besides those of its own machine. */
  readonly hosts?: readonly string[];
  /** Whether faults, habits, offers of work and releases may be asked for. */
  readonly faults?: boolean;
  /** Hears what people of the market show at the counter. */
  readonly tell?: (text: string) => void;
  /** What the marketplace answers, in place of everything. */
  readonly answers?: readonly Route[];
};

const allSwitches = [...switches, ...lifeSwitches, ...workSwitches, ...planSwitches, ...releaseSwitches];

/** Serves the market at an address of its own, with an app beside it. */
async function open(world: World, port: number, services: readonly (readonly [beginning: string, handler: Handler])[], site: string | undefined) {
  const addresses = [...services, ['/', site === undefined ? serve(world, '', []) : createSite(site)] as const];
  const server = createServer((incoming, outgoing) => {
    const [, handler] = addresses.find(([beginning]) => incoming.url?.startsWith(beginning)) ?? [];
    if (!isMeant(world, incoming)) return void outgoing.writeHead(421).end();
    protect(incoming, outgoing);
    if (handler) handler(incoming, outgoing).catch(() => outgoing.destroy());
    else outgoing.writeHead(400).end();
  });
  // Closed just as somebody uses it again, a connection would lose their request: it ends long after the last one.
  server.keepAliveTimeout = 150_000;
  attachSockets(server, world);

  await new Promise<void>((resolve, reject) => {
    server.once('error', (failure: NodeJS.ErrnoException) => {
      const taken = `Port ${port} is taken by another program. Choose another one, for example: PORT=${port + 10} npm start`;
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

/** Starts a core service with a demo market of its own, and gives its address. */
export async function startCore(options: Options) {
  const { port, site, sides, approveAfter = 3000, lively = false, hosts = [], faults = false, tell, answers = endpoints } = options;
  const world = new World({ approveAfter, hosts });
  // The market opens with its stock counted, its codes printed and its earlier days written down: none of it depends on
  // what people do first.
  world.the(books);
  world.the(codes);
  world.the(sales);
  world.the(journal);
  if (tell) world.the(shownCodes).told.subscribe(text => tell(printable(text)));
  const services: readonly (readonly [beginning: string, handler: Handler])[] = [
    ['/api/tolvar/', serve(world, '/api/tolvar', answers)],
    ['/api/', serve(world, '/api', [...accounts, ...access, ...mapPacks, ...roads])],
    ['/health', serve(world, '', health)],
    ['/downloads/', serve(world, '', releases)],
    ...(faults ? allSwitches.map(({ path }) => [path, serve(world, '', allSwitches)] as const) : []),
  ];

  const pulse = lively ? setInterval(() => void world.the(life).tick(), 1000) : undefined;
  const app = await open(world, port, services, site);
  const others = sides === undefined ? undefined : await open(world, port && port + 1, services, sides);

  return {
    url: app.url,
    /** Where the other sides of the market are. */
    sidesUrl: others?.url ?? '',
    async close() {
      clearInterval(pulse);
      await Promise.all([app.close(), others?.close()]);
    },
  };
}
