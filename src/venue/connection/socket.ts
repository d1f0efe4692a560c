export interface SocketEvents {
  opened(): void;
  message(text: string): void;
  /** Closed by the other side or broken; may come twice, or a minute after the connection died. */
  closed(): void;
}

export interface VenueSocket {
  send(text: string): void;
  close(): void;
}

export type OpenSocket = (url: string, events: SocketEvents) => VenueSocket;

export const openWebSocket: OpenSocket = (url, events) => {
  const socket = new WebSocket(url);
  let isOver = false;
  // A phone cannot close what doesn't stand yet, and would keep it once it does.
  socket.onopen = () => (isOver ? socket.close() : events.opened());
  socket.onclose = events.closed;
  socket.onerror = events.closed;
  socket.onmessage = ({ data }: { data: unknown }) => {
    if (typeof data === 'string') events.message(data);
  };
  return {
    send: (text) => socket.send(text),
    close() {
      isOver = true;
      socket.close();
    },
  };
};
