import { environment } from '../../environments/environment';
import { MloggerProvider, Mlogger } from '../mlogger.service';
import { hideAllLoaders } from './loaders';
import { sessionStore } from './session/session-store';

export interface ErrObj {
  fileName?: string;
  functionName?: string;
  error?: unknown;
}

const logger = new MloggerProvider();

/** The end of every caught fault. Shows nothing and never fails its caller. */
export function systemException(fault: ErrObj): void {
  // Refused requests are part of life; of a mistake in the code nobody else would tell.
  if (!environment.production && fault.error instanceof Error) console.error(fault.error);
  try {
    const message = `Log: ${fault.fileName} in ${fault.functionName}`;
    logger.log(
      Mlogger.severity.debug,
      Mlogger.step.log,
      undefined,
      sessionStore.get('mobNo'),
      undefined,
      undefined,
      message,
      undefined,
      {
        data: fault.error,
        message,
        timestamp: Math.floor(Date.now() / 1000),
      },
    );
  } catch {
    // A log that fails must not turn a small fault into a large one.
  }
}

export function errResponse(fault: unknown): void {
  console.error(fault);
}

/**
 * Guards every method of a class: what one throws or rejects with is recorded, and the method gives nothing.
 * A full-screen loader shown before the fault would lock the user out, so it goes too.
 */
export const Guarded =
  (fileName: string) =>
  (type: { prototype: object }): void => {
    for (const [name, property] of Object.entries(Object.getOwnPropertyDescriptors(type.prototype))) {
      const method: unknown = property.value;
      if (name === 'constructor' || typeof method !== 'function') continue;
      const fail = (error: unknown): undefined => {
        hideAllLoaders();
        systemException({ fileName, functionName: `${name}()`, error });
      };
      Object.defineProperty(type.prototype, name, {
        ...property,
        value(this: object, ...args: unknown[]): unknown {
          try {
            const result: unknown = method.apply(this, args);
            return result instanceof Promise ? result.catch(fail) : result;
          } catch (error) {
            return fail(error);
          }
        },
      });
    }
  };
