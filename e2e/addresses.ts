/** Each run has ports of its own, so that several can go on at the same time; its workers are told them. */
process.env['E2E_PORT'] ??= String(20_000 + 2 * (process.pid % 5_000));

export const clientPort = Number(process.env['E2E_PORT']);
/** The client built for journeys looks for its backend one port higher. */
export const backendPort = clientPort + 1;

export const clientOrigin = `http://localhost:${clientPort}`;
export const backendOrigin = `http://localhost:${backendPort}`;
