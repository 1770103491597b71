// Runs the client in the browser against the stand-in backend. Options go to `ng serve`: npm start -- --open
import { spawn } from 'node:child_process';
import { guide } from '../backend/guide.ts';
import { startBackend } from '../backend/server.ts';

const port = 4300; // where the client built for development looks for its backend
const backend = await startBackend({ port }).catch((error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken, perhaps by another "npm start". End that one first.`);
  process.exit(1);
});

const client = spawn(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'serve', ...process.argv.slice(2)], {
  stdio: ['inherit', 'pipe', 'inherit'],
  env: { FORCE_COLOR: process.stdout.isTTY ? '1' : '0', ...process.env },
});
client.stdout.setEncoding('utf8').on('data', (text: string) => {
  process.stdout.write(text.replace(/^.*( \| |more lazy chunk).*\n+/gm, '')); // the table of files helps nobody here
  const address = /Local:.*?(http:\/\/[\w.]+:\S*?\d+)/.exec(text)?.[1];
  if (address) console.log(`\nOpen ${address}\n\n${guide}\nCtrl+C ends it.`);
});

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => client.kill(signal));
client.on('exit', async (code) => {
  await backend.close();
  process.exit(code ?? 0);
});
