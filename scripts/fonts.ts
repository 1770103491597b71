// Makes the small font files that nearly every text needs: node scripts/fonts.ts
// The whole font weighs 85 kB, half of it for the rupee sign alone. Rare characters still come from the whole files.
import { readFile, writeFile } from 'node:fs/promises';
import subsetFont from 'subset-font';

const ascii = Array.from({ length: 95 }, (_, place) => String.fromCharCode(32 + place)).join('');
const files = [
  { from: 'latin', to: 'overpass', characters: `${ascii}\u00a0©·×–—‘’“”•…−` },
  { from: 'latin-ext', to: 'overpass-rupee', characters: '₹' },
];

for (const { from, to, characters } of files) {
  const whole = new URL(import.meta.resolve(`@fontsource-variable/overpass/files/overpass-${from}-wght-normal.woff2`));
  const small = await subsetFont(await readFile(whole), characters, {
    targetFormat: 'woff2',
    variationAxes: { wght: { min: 400, max: 700 } },
  });
  await writeFile(new URL(`../src/theme/fonts/${to}.woff2`, import.meta.url), small);
}
