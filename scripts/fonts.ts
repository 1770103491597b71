// Makes the font files: node scripts/fonts.ts
// The whole font weighs 85 kB, half of it for the rupee sign alone. The small files serve nearly every text; rare
// characters come from the large ones.
// The font's licence asks to go wherever the font goes: the build lays it beside the font files.
import { copyFile, readFile, writeFile } from 'node:fs/promises';
import subsetFont from 'subset-font';

const ascii = Array.from({ length: 95 }, (_, place) => String.fromCharCode(32 + place)).join('');
const files = [
  { from: 'latin', to: 'overpass', characters: `${ascii}\u00a0©·×–—‘’“”•…−` },
  { from: 'latin', to: 'overpass-latin' },
  { from: 'latin-ext', to: 'overpass-rupee', characters: '₹' },
  { from: 'latin-ext', to: 'overpass-latin-ext' },
];

const original = (file: string): URL => new URL(import.meta.resolve(`@fontsource-variable/overpass/${file}`));
const own = (file: string): URL => new URL(`../src/theme/fonts/${file}`, import.meta.url);

/** Centres capitals and figures in buttons, plates and rows. Style sheets could say it too, but Safari does not listen. */
function centre(font: Buffer): Buffer {
  const table = (tag: string): number => font.readUInt32BE(font.indexOf(tag, 12, 'latin1') + 8);
  const unit = font.readUInt16BE(table('head') + 18);
  for (const place of [table('hhea') + 4, table('OS/2') + 68]) {
    font.writeInt16BE(0.96 * unit, place);
    font.writeInt16BE(-0.3 * unit, place + 2);
    font.writeInt16BE(0, place + 4); // no gap between lines
  }
  return font;
}

for (const { from, to, characters } of files) {
  const source = await readFile(original(`files/overpass-${from}-wght-normal.woff2`));
  const plain = await subsetFont(source, '', { keepAllGlyphs: true, targetFormat: 'truetype' });
  const made = await subsetFont(centre(plain), characters ?? '', {
    keepAllGlyphs: !characters,
    targetFormat: 'woff2',
    variationAxes: { wght: { min: 400, max: 700 } },
  });
  await writeFile(own(`${to}.woff2`), made);
}
await copyFile(original('LICENSE'), own('overpass-license.txt'));
