import { sessionStore } from './session-store';

/** Held by the windows that show the chooser. A browser takes it back from those that are closed. */
const CHOOSER = 'role chooser';

let leave = (): void => undefined;
let shown: Promise<unknown> | undefined;

/** Who has several roles chooses one before home opens. That it is still to be done outlives the client. */
export const roleChoice = {
  begin(): void {
    leave();
    const left = new Promise<void>((done) => (leave = done));
    shown = navigator.locks?.request(CHOOSER, { mode: 'shared' }, () => left);
    sessionStore.set('customerTypeValue', 'false');
  },
  end(): void {
    leave();
    sessionStore.remove('customerTypeValue');
  },
  /** Whether the user went past it. He did not where another window still asks him. */
  async evaded(): Promise<boolean> {
    if (sessionStore.get('customerTypeValue') !== 'false') return false;
    leave();
    await shown;
    const { held = [] } = (await navigator.locks?.query()) ?? {};
    return !held.some(({ name }) => name === CHOOSER);
  },
};
