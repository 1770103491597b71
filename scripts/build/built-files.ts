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

/** All files that those made from sources of this name cannot start without. */
export function filesFor(source: RegExp, outputs: Record<string, Output>): string[] {
  const found = new Set<string>();
  const find = (file: string): void => {
    if (found.has(file) || !outputs[file]) return;
    found.add(file);
    for (const { path, kind } of outputs[file].imports) if (kind === 'import-statement') find(path);
  };
  filesOf(source, outputs).forEach(find);
  return [...found];
}
