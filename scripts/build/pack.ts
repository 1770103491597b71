import { createHash } from 'node:crypto';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { rolldown } from 'rolldown';
import { builtFiles, filesFor, statisticsOf } from './built-files.ts';

/** Browsers that know this line compile a file whole while it comes, not each function when it is first called. */
const ALL_USED = '//# allFunctionsCalledOnLoad';

/** Where users begin, home last. What it shares with one of the others is a file of its own: nobody loads home to sign in. */
const STARTS = Object.entries({
  kit: /^node_modules\/@ionic\//, // toasts and the like, which come by themselves
  about: /about-taleso\.page\.ts$/,
  login: /login\.page\.ts$/,
  driver: /driver-profile\.page\.ts$/,
  home: /tabs\.routes\.ts$/,
});

/**
 * Packs a build for a quick start: what home needs comes in a few files instead of thirty, and index.html names them, since
 * a browser would find them only one after the other, once the client runs.
 */
export async function pack(folder: string): Promise<void> {
  const built = builtFiles(folder);
  const starts = STARTS.map(([name, source]) => ({ name, files: filesFor(source, built) }));
  const first = filesFor(/^src\/main\.ts$/, built);
  const ofHome = starts.at(-1)!.files.filter((file) => !first.includes(file));

  const bundle = await rolldown({ input: `${folder}/${first[0]}`, preserveEntrySignatures: 'allow-extension' });
  const { output } = await bundle.generate({
    minify: { mangle: false, compress: false }, // the build has done both
    codeSplitting: {
      includeDependenciesRecursively: false,
      groups: starts.map(({ name, files }, nth) => ({
        name,
        priority: starts.length - nth,
        test: (path: string) => ofHome.includes(basename(path)) && files.includes(basename(path)),
      })),
    },
    entryFileNames: 'main-[hash].js',
    chunkFileNames: ({ name }) => `${name.replace(/-.{8}$/, '')}-[hash].js`,
    postBanner: ({ name, isEntry }) => (isEntry || starts.some((start) => start.name === name) ? ALL_USED : ''),
  });
  const chunks = output.filter((file) => file.type === 'chunk');
  const partsOf = ({ moduleIds }: (typeof chunks)[number]): string[] =>
    moduleIds.map((path) => basename(path)).filter((file) => file in built); // the packer adds a module of its own

  const packed = chunks.map((chunk) => {
    const parts = partsOf(chunk).map((file) => built[file]);
    const imports = [
      ...chunk.imports.map((path) => ({ path, kind: 'import-statement' })),
      ...chunk.dynamicImports.map((path) => ({ path, kind: 'dynamic-import' })),
    ];
    return {
      bytes: Buffer.byteLength(chunk.code),
      entryPoint: parts.find(({ entryPoint }) => entryPoint)?.entryPoint,
      inputs: Object.assign({}, ...parts.map(({ inputs }) => inputs)) as (typeof parts)[number]['inputs'],
      imports,
    };
  });
  for (const file of chunks.flatMap(partsOf)) {
    rmSync(`${folder}/${file}`);
    delete built[file];
  }
  for (const [nth, { fileName, code }] of chunks.entries()) {
    writeFileSync(`${folder}/${fileName}`, code);
    built[fileName] = packed[nth];
  }
  writeFileSync(statisticsOf(folder), JSON.stringify({ outputs: built }));

  const start = chunks.find(({ isEntry }) => isEntry)!.fileName;
  const home = filesFor(/tabs\.routes\.ts$/, built).filter((file) => file !== start);
  nameInPage(`${folder}/index.html`, { first: start, home: home.join(' ') }, first[0]);
}

function nameInPage(path: string, places: { first: string; home: string }, formerFirst: string): void {
  let page = readFileSync(path, 'utf8');
  // The page allows its own scripts by their hash, and one of them names the client's first file.
  const hashOf = (script: string): string => createHash('sha256').update(script).digest('base64');
  for (const [, script] of page.matchAll(/<script>([^]*?)<\/script>/g)) {
    const now = script.replace(formerFirst, places.first);
    page = page.replace(script, () => now).replace(hashOf(script), hashOf(now));
  }
  for (const [place, names] of Object.entries(places)) {
    const named = page.replace(`data-${place}=""`, `data-${place}="${names}"`);
    if (!names || named === page)
      throw new Error(`index.html has no place for the files of ${place}, or there are none`);
    page = named;
  }
  writeFileSync(path, page);
}
