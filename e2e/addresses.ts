import { createHash } from 'node:crypto';

/** Each working copy has ports of its own, so that several can run their journeys at the same time. */
const own = 20_000 + 2 * (createHash('sha1').update(process.cwd()).digest().readUInt16BE() % 5_000);

export const clientPort = Number(process.env['E2E_PORT'] ?? own);
/** The client built for journeys looks for its backend one port higher. */
export const backendPort = clientPort + 1;

export const clientOrigin = `http://localhost:${clientPort}`;
export const backendOrigin = `http://localhost:${backendPort}`;
