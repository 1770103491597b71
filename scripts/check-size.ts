// Holds the built client to what a cheap phone on a slow network can take. Sizes are bytes over the wire.
import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { brotliCompressSync } from 'node:zlib';

const FIRST_SCREEN = 190_000;
const LATER_SCREEN = 30_000;
/** The map is no screen: it comes after the text of the ones that show it. */
const MAP = { file: /trip-map\.component\.ts$/, limit: 45_000 };

interface Output {
  bytes: number;
  entryPoint?: string;
  inputs: Record<string, { bytesInOutput: number }>;
  imports: { path: string; kind: string }[];
}

const folder = 'dist/client/';
const statistics = `${folder}browser-stats.json`;
const { outputs } = JSON.parse(readFileSync(statistics, 'utf8')) as { outputs: Record<string, Output> };
rmSync(statistics); // it names every source file

const transfer = (file: string): number => brotliCompressSync(readFileSync(folder + file)).length;

function withImports(file: string, found = new Set<string>()): Set<string> {
  if (found.has(file) || !outputs[file]) return found;
  found.add(file);
  for (const { path, kind } of outputs[file].imports) if (kind === 'import-statement') withImports(path, found);
  return found;
}

const find = (name: RegExp): string[] =>
  Object.keys(outputs).filter((file) => name.test(outputs[file].entryPoint ?? ''));

/** The UI kit's parts come once for all screens, though they may lie in the file of the only one that uses them. */
function ownShare({ bytes, inputs }: Output): number {
  const kit = Object.entries(inputs).filter(([path]) => /node_modules\/(@ionic|ionicons)\//.test(path));
  return 1 - kit.reduce((sum, [, { bytesInOutput }]) => sum + bytesInOutput, 0) / bytes;
}

const scripts = find(/^src\/main\.ts$|landing-screen\.page\.ts$/).reduce(
  (all, file) => withImports(file, all),
  new Set<string>(),
);
const styles = readdirSync(folder).filter((file) => file.endsWith('.css'));
const font = readdirSync(`${folder}media`).filter((file) => /^overpass-\w{8}\.woff2$/.test(file));
const first = ['index.html', ...scripts, ...styles, ...font.map((file) => `media/${file}`)];

const sizes = [
  { name: 'first screen', size: first.reduce((sum, file) => sum + transfer(file), 0), limit: FIRST_SCREEN },
  ...find(/^src\/app\/.+\//)
    .map((file) => ({
      name: outputs[file].entryPoint,
      size: Math.round(transfer(file) * ownShare(outputs[file])),
      limit: MAP.file.test(outputs[file].entryPoint ?? '') ? MAP.limit : LATER_SCREEN,
    }))
    .sort((a, b) => b.size - a.size),
];
for (const { name, size } of sizes.slice(0, 6)) console.log(`${(size / 1000).toFixed(1).padStart(6)} kB  ${name}`);

const heavy = sizes.filter(({ size, limit }) => size > limit);
for (const { name, size, limit } of heavy)
  console.error(`Too heavy: ${name} takes ${size} bytes, ${limit} are allowed`);
process.exitCode = heavy.length ? 1 : 0;
