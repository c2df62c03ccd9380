import { listen, type OpenSocket } from './socketEvents';

/** A browser sends no headers with a socket, so the token travels as a subprotocol; the service answers "zuna". */
export const openSocket: OpenSocket = (address, token, events) =>
  listen(new WebSocket(address, ['zuna', `zuna.bearer.${token}`]), events);
