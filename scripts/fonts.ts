// Makes the small font files that nearly every text needs: node scripts/fonts.ts
// The whole font weighs 85 kB, half of it for the rupee sign alone. Rare characters still come from the whole files.
// The font's licence asks to go wherever the font goes: the build lays it beside the font files.
import { copyFile, readFile, writeFile } from 'node:fs/promises';
import subsetFont from 'subset-font';

const ascii = Array.from({ length: 95 }, (_, place) => String.fromCharCode(32 + place)).join('');
const files = [
  { from: 'latin', to: 'overpass', characters: `${ascii}\u00a0©·×–—‘’“”•…−` },
  { from: 'latin-ext', to: 'overpass-rupee', characters: '₹' },
];

const original = (file: string): URL => new URL(import.meta.resolve(`@fontsource-variable/overpass/${file}`));
const own = (file: string): URL => new URL(`../src/theme/fonts/${file}`, import.meta.url);

for (const { from, to, characters } of files) {
  const whole = original(`files/overpass-${from}-wght-normal.woff2`);
  const small = await subsetFont(await readFile(whole), characters, {
    targetFormat: 'woff2',
    variationAxes: { wght: { min: 400, max: 700 } },
  });
  await writeFile(own(`${to}.woff2`), small);
}
await copyFile(original('LICENSE'), own('overpass-license.txt'));
