export type SocketEvents = {
  opened?(): void;
  message(data: unknown): void;
  failed(): void;
  closed(code: number | undefined): void;
};

/** An open connection. After `close` none of its events arrives any more. */
export type Socket = { send(text: string): void; close(): void };

export type OpenSocket = (address: string, token: string, events: SocketEvents) => Socket;

export function listen(socket: WebSocket, events: SocketEvents): Socket {
  socket.onopen = () => events.opened?.();
  socket.onmessage = ({ data }) => events.message(data);
  socket.onerror = () => events.failed();
  socket.onclose = ({ code }) => events.closed(code);
  return {
    send: text => socket.send(text),
    close() {
      socket.onopen = socket.onmessage = socket.onerror = socket.onclose = null;
      socket.close();
    },
  };
}
