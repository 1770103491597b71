// Holds the built client to what a cheap phone on a slow network can take. Sizes are bytes over the wire.
import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { brotliCompressSync } from 'node:zlib';
import { builtFiles, filesFor, filesOf, statisticsOf } from './build/built-files.ts';

const FIRST_SCREEN = 190_000;
const LATER_SCREEN = 30_000;
/** The map is no screen: it comes after the text of the ones that show it. */
const MAP = { file: /leaflet/, limit: 45_000 };

const folder = 'dist/client/';
const outputs = builtFiles(folder);
rmSync(statisticsOf(folder)); // it names every source file

const transfer = (file: string): number => brotliCompressSync(readFileSync(folder + file)).length;

/** The UI kit's parts come once for all screens, though they may lie in the file of the only one that uses them. */
function ownShare({ bytes, inputs }: (typeof outputs)[string]): number {
  const kit = Object.entries(inputs).filter(([path]) => /node_modules\/(@ionic|ionicons)\//.test(path));
  return 1 - kit.reduce((sum, [, { bytesInOutput }]) => sum + bytesInOutput, 0) / bytes;
}

const scripts = filesFor(/^src\/main\.ts$|landing-screen\.page\.ts$/, outputs);
const styles = readdirSync(folder).filter((file) => file.endsWith('.css'));
const font = readdirSync(`${folder}media`).filter((file) => /^overpass-\w{8}\.woff2$/.test(file));
const first = ['index.html', ...scripts, ...styles, ...font.map((file) => `media/${file}`)];

const sizes = [
  { name: 'first screen', size: first.reduce((sum, file) => sum + transfer(file), 0), limit: FIRST_SCREEN },
  ...filesOf(/^src\/app\/.+\/|leaflet/, outputs)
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
