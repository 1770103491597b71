// What a build made, as its statistics tell.
import { readFileSync } from 'node:fs';

interface Output {
  bytes: number;
  entryPoint?: string;
  inputs: Record<string, { bytesInOutput: number }>;
  imports: { path: string; kind: string }[];
}

export const statisticsOf = (folder: string): string => `${folder}/browser-stats.json`;

export const builtFiles = (folder: string): Record<string, Output> =>
  (JSON.parse(readFileSync(statisticsOf(folder), 'utf8')) as { outputs: Record<string, Output> }).outputs;

/** The files made from sources of this name. */
export const filesOf = (source: RegExp, outputs: Record<string, Output>): string[] =>
  Object.keys(outputs).filter((file) => source.test(outputs[file].entryPoint ?? ''));

/** A file with all that it cannot start without. */
export function withImports(file: string, outputs: Record<string, Output>, found = new Set<string>()): Set<string> {
  if (found.has(file) || !outputs[file]) return found;
  found.add(file);
  for (const { path, kind } of outputs[file].imports)
    if (kind === 'import-statement') withImports(path, outputs, found);
  return found;
}
