export type SocketEvents = {
  opened?(): void;
  message(data: unknown): void;
  failed(): void;
  closed(code: number | undefined): void;
};

export type Socket = {
  send(text: string): void;
  /** Ends the connection; `closed` still tells so. */
  close(): void;
  /** Ends the connection for someone who has left: none of its events arrives any more. */
  abandon(): void;
};

export type OpenSocket = (address: string, token: string, events: SocketEvents) => Socket;

export function listen(socket: WebSocket, events: SocketEvents): Socket {
  let attached = true;
  let closed = false;
  const close = () => {
    closed = true;
    socket.close();
  };
  const on = <Name extends keyof WebSocketEventMap>(name: Name, handle: (event: WebSocketEventMap[Name]) => void) =>
    socket.addEventListener(name, event => attached && handle(event));
  // A phone closes only what is open: a socket that was given up on the way would stay for good.
  socket.addEventListener('open', () => (closed ? socket.close() : events.opened?.()));
  on('message', ({ data }) => events.message(data));
  on('error', () => events.failed());
  on('close', ({ code }) => events.closed(code));
  return {
    send: text => socket.send(text),
    close,
    abandon() {
      attached = false;
      close();
    },
  };
}
