import { createServer, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';

export interface LocalServer {
  readonly url: string;
  close(): Promise<void>;
}

/** Answers at "localhost", whichever of its two addresses a program takes, and nobody on the network. Port 0 is any free one. */
export async function serveLocally(answer: RequestListener, port = 0): Promise<LocalServer> {
  const servers: Server[] = [];
  for (const host of ['127.0.0.1', '::1']) {
    const server = createServer(answer);
    try {
      await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, host, resolve));
    } catch (error) {
      const { code = '' } = error as NodeJS.ErrnoException;
      if (servers.length && ['EADDRNOTAVAIL', 'EAFNOSUPPORT'].includes(code)) break; // a machine without IPv6
      throw error;
    }
    ({ port } = server.address() as AddressInfo);
    servers.push(server);
  }
  const close = (server: Server) =>
    new Promise<void>((resolve) => {
      server.close(() => resolve());
      server.closeAllConnections();
    });
  return { url: `http://localhost:${port}`, close: async () => void (await Promise.all(servers.map(close))) };
}
