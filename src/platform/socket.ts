import { listen, type OpenSocket } from './socketEvents';

/** Opens a socket that proves its sender with a bearer token. */
export const openSocket: OpenSocket = (address, token, events) => {
  const options = { headers: { Authorization: `Bearer ${token}` } };
  return listen(Reflect.construct(WebSocket, [address, [], options]) as WebSocket, events);
};
