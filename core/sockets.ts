import type { IncomingMessage, Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import { people, type Session } from './accounts';
import { type Change, changes } from './changes';
import { membershipOf } from './market/members';
import { isMeant } from './pages';
import type { World } from './world';

type Client = { readonly socket: WebSocket; readonly path: string; readonly session: Session; readonly business?: string };

const paths = /^\/ws\/tolvar\/(?:protocol|business\/(?<business>[0-9a-f-]{36}))$/;
const signedOut = 4401;
const denied = 4403;
const bearer = 'zuna.bearer.';
/** An app that is open says something every 25 seconds. */
const longestSilence = 150_000;
/** In bytes: who hasn't read so much isn't there any more. */
const mostUnread = 100_000;

/** The token stands in a header or, from a browser, among the subprotocols. */
const tokenOf = ({ headers }: IncomingMessage): string | undefined =>
  /^Bearer (.+)$/.exec(headers.authorization ?? '')?.[1] ??
  headers['sec-websocket-protocol']
    ?.split(/, */)
    .find(name => name.startsWith(bearer))
    ?.slice(bearer.length);

/** Tells every open app that something has changed, and in which business. */
class Sockets {
  private readonly clients = new Set<Client>();
  private silent: RegExp[] = [];

  constructor(private readonly world: World) {
    const { the } = world;
    the(changes).told.subscribe(change => this.tell(change));
    the(people).ended.subscribe(ended => this.close(({ session }) => session === ended, signedOut));
  }

  welcome(socket: WebSocket, path: string, token: string | undefined): void {
    const { the } = this.world;
    // What goes wrong with one connection ends it, whoever it is.
    socket.on('error', () => socket.terminate());
    const session = the(people).holder(token);
    const business = paths.exec(path)?.groups?.['business'];
    if (!session) return socket.close(signedOut);
    if (business && !membershipOf({ the }, session.user.id, business)) return socket.close(denied);
    const client: Client = { socket, path, session, business };
    this.clients.add(client);
    socket.on('close', () => this.clients.delete(client));
    const silence = setTimeout(() => socket.terminate(), longestSilence);
    socket.on('close', () => clearTimeout(silence));
    socket.on('message', data => {
      silence.refresh();
      if (String(data) === '{"type":"ping"}') this.send(client, { type: 'pong' });
    });
    const ready = business
      ? { type: 'zuna.business.ready', business_id: business, version: the(changes).version(business) }
      : { type: 'zuna.protocol.ready', last_event_id: the(changes).count };
    this.send(client, ready);
  }

  /** Ends the connections of these clients; without a code they break. */
  close(which: (client: Client) => boolean, code?: number): void {
    for (const client of this.clients) {
      if (!which(client)) continue;
      if (code) client.socket.close(code);
      else client.socket.terminate();
    }
  }

  /** Keeps the sockets of these paths open without another word. */
  silence(path: RegExp): void {
    this.silent.push(path);
  }

  speak(): void {
    this.silent = [];
  }

  private send({ socket, path }: Client, frame: object): void {
    if (socket.bufferedAmount > mostUnread) return socket.terminate();
    if (!this.silent.some(silent => silent.test(path))) socket.send(JSON.stringify(frame));
  }

  private tell({ object_id, revision, business_id, actor, others = [] }: Change): void {
    const { the } = this.world;
    const event_id = the(changes).count;
    const changed = { type: 'zuna.protocol.changed', version: 1, event_id, object_id, revision, requires_readback: true };
    for (const client of this.clients) {
      const { id } = client.session.user;
      if (client.business) {
        if (!membershipOf({ the }, id, client.business)) client.socket.close(denied);
        else if (client.business === business_id)
          this.send(client, { type: 'zuna.business.changed', business_id, version: the(changes).version(business_id) });
      } else if (id === actor || others.includes(id) || (business_id && membershipOf({ the }, id, business_id))) this.send(client, changed);
    }
  }
}

export const sockets = (world: World) => new Sockets(world);

/** Takes up the sockets that come to a server. */
export function attachSockets(server: Server, world: World): void {
  const door = new WebSocketServer({
    noServer: true,
    maxPayload: 2048,
    handleProtocols: offered => (offered.has('zuna') ? 'zuna' : false),
  });
  server.on('upgrade', (request, connection, head) => {
    connection.on('error', () => connection.destroy());
    const path = request.url ?? '';
    if (!paths.test(path) || !isMeant(world, request)) return void connection.end('HTTP/1.1 404 Not Found\r\n\r\n');
    door.handleUpgrade(request, connection, head, socket => world.the(sockets).welcome(socket, path, tokenOf(request)));
  });
}
