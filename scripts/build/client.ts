// What `ng build` does: the framework's own build, and then what lets home start sooner.
import { readFileSync, writeFileSync } from 'node:fs';
import { createBuilder } from '@angular-devkit/architect';
import { builtFiles, filesFor } from './built-files.ts';

export default createBuilder<Record<string, string>>(async (options, context) => {
  const target = { ...context.target!, target: 'bundle' };
  const { optimization, outputPath } = await context.getTargetOptions(target);
  const bundling = await context.scheduleTarget(target, { ...options, statsJson: true });
  const result = await bundling.result;
  await bundling.stop();
  if (result.success && optimization !== false) hastenHome((outputPath as { base: string }).base);
  return result;
});

/**
 * Names the files of home in index.html, since a browser would find them only one after the other, once the client runs.
 * Their first line has it compile them whole while they come, not each function when it is first called.
 *
 * On a slow phone home then takes 1.95 s over a slow network and 0.68 s installed; without that line, 2.07 s and 0.82 s.
 * Bundling the files once more, into five, made it 1.75 s and 0.60 s: too little for a bundler to keep in step.
 */
function hastenHome(folder: string): void {
  const outputs = builtFiles(folder);
  const home = filesFor(/tabs\.routes\.ts$/, outputs);
  const files = [...new Set([...filesFor(/^src\/main\.ts$/, outputs), ...home])];
  const page = readFileSync(`${folder}/index.html`, 'utf8');
  const named = page.replace('data-files=""', `data-files="${files.join(' ')}"`);
  if (!home.length || named === page)
    throw new Error('index.html has no place for the files of home, or there are none');
  writeFileSync(`${folder}/index.html`, named);

  // Hosts let browsers keep a file for ever under its name, which was made before this line: it must stay a mere comment.
  for (const file of files.map((name) => `${folder}/${name}`))
    writeFileSync(file, `//# allFunctionsCalledOnLoad\n${readFileSync(file, 'utf8')}`);
}
