// Names the files of home in index.html: a browser would find them only one after the other, once the client runs.
import { readFileSync, writeFileSync } from 'node:fs';
import { builtFiles, filesOf, withImports } from './built-files.ts';

const [folder = 'dist/client'] = process.argv.slice(2);
const outputs = builtFiles(folder);
const filesFor = (source: RegExp): string[] => [...withImports(filesOf(source, outputs)[0], outputs)];
const start = filesFor(/^src\/main\.ts$/);
const names = filesFor(/tabs\.routes\.ts$/).filter((file) => !start.includes(file));

const page = readFileSync(`${folder}/index.html`, 'utf8');
const named = page.replace('data-home=""', `data-home="${names.join(' ')}"`);
if (named === page || !names.length)
  throw new Error('index.html has no place for the files of home, or there are none');
writeFileSync(`${folder}/index.html`, named);
