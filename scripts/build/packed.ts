// What `ng build` does: the framework's own build, and then the packing.
import { createBuilder } from '@angular-devkit/architect';
import { pack } from './pack.ts';

export default createBuilder<Record<string, string>>(async (options, context) => {
  const target = { ...context.target!, target: 'bundle' };
  const { optimization, outputPath } = await context.getTargetOptions(target);
  const bundling = await context.scheduleTarget(target, { ...options, statsJson: true });
  const result = await bundling.result;
  await bundling.stop();
  if (result.success && optimization !== false) await pack((outputPath as { base: string }).base);
  return result;
});
