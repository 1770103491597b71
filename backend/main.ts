import { guide } from './guide.ts';
import { startBackend } from './server.ts';

const { url } = await startBackend({ port: Number(process.env['PORT'] ?? 4300) });

console.log(`The stand-in backend answers at ${url}

${guide}
Make a number's requests fail, hang or come back empty: see control.ts.
`);
