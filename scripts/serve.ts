// Serves a built client as a web host does: node scripts/serve.ts dist/client 4200
import { readdir, readFile } from 'node:fs/promises';
import { extname, join, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { serveLocally } from '../backend/loopback.ts';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
};
/**
 * These formats are compressed already, so packing them again would cost time and save next to
 * nothing.
 */
const PACKED = new Set(['.png', '.woff2']);

const [folder = 'dist/client', port = '4200'] = process.argv.slice(2);
const entries = await readdir(folder, { recursive: true, withFileTypes: true });
/**
 * Read once at the start: a file added later is not found. `join` normalises these paths and the
 * requested ones alike, so they can be compared as text, and a path that climbs out of the folder
 * matches none.
 */
const files = new Set(entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name)));
const replies = new Map<string, Promise<Buffer>>();

/**
 * Keeps the promise rather than the bytes, so requests that come together share one reading and
 * one packing. Each coding has its own entry, such as `br dist/client/index.html`.
 */
function pack(file: string, coding: string | undefined): Promise<Buffer> {
  const key = `${coding} ${file}`;
  let reply = replies.get(key);
  if (!reply) {
    const content = readFile(file);
    if (coding === 'br') {
      const params = { [constants.BROTLI_PARAM_QUALITY]: 5 };
      reply = content.then((bytes) => promisify(brotliCompress)(bytes, { params }));
    } else reply = coding === 'gzip' ? content.then((bytes) => promisify(gzip)(bytes)) : content;
    replies.set(key, reply);
  }
  return reply;
}

const { url } = await serveLocally(async (request, response) => {
  const path = decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname);
  let file = join(folder, ...path.split('/'));
  if (!files.has(file)) {
    // A missing `/old.js` gets 404 instead of a page that would fail as a script; `/wallet` and
    // `/` go on to index.html.
    if (extname(path)) return void response.writeHead(404).end();
    file = join(folder, 'index.html'); // an address of the client's own
  }
  const type = extname(file);
  // Without the header this is the text `undefined`, which names neither coding, so the file goes
  // out plain.
  const accepted = String(request.headers['accept-encoding']);
  const coding = PACKED.has(type) ? undefined : ['br', 'gzip'].find((one) => accepted.includes(one));
  // `main-AB12CD34.js` may be kept for a year. Under assets, a name like `toll-national.svg` only
  // looks hashed.
  const hashed = /-[\w-]{8}\.\w+$/.test(file) && !file.includes(`${sep}assets${sep}`);
  response.writeHead(200, {
    'Content-Type': TYPES[type] ?? 'application/octet-stream',
    'Content-Security-Policy': "frame-ancestors 'none'",
    'X-Content-Type-Options': 'nosniff',
    'Cache-Control': hashed ? 'public, max-age=31536000, immutable' : 'no-cache',
    ...(coding && { 'Content-Encoding': coding, Vary: 'Accept-Encoding' }),
  });
  response.end(await pack(file, coding));
}, Number(port));
console.log(`${folder} is served at ${url}`);
