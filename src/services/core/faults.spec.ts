/*
 * Puts a small class through the guard: a working method keeps its result and its `this`, a
 * failing one gives undefined and takes the loader down.
 */
import { Guarded } from './faults';
import { loaders } from './loaders';

@Guarded('sample.page')
class Sample {
  readonly name = 'sample';

  answer(n: number): string {
    return `${this.name} ${n}`;
  }
  throws(): string {
    throw new Error('no');
  }
  async rejects(): Promise<string> {
    throw new Error('no');
  }
  /**
   * The inner call reaches the guarded `throws` too, so the fault ends there and the text is built
   * around undefined.
   */
  callsAnother(): string {
    return `${this.throws()} and on`;
  }
}

describe('a guarded class', () => {
  it('keeps its working methods as they are', () => {
    expect(new Sample().answer(1)).toBe('sample 1');
  });

  it('gives nothing where a method throws or rejects, and frees the screen', async () => {
    loaders.custom.set(true);
    expect(new Sample().throws()).toBeUndefined();
    expect(loaders.custom()).toBe(false);
    await expect(new Sample().rejects()).resolves.toBeUndefined();
  });

  it('lets the caller of a failed method go on', () => {
    expect(new Sample().callsAnother()).toBe('undefined and on');
  });
});
