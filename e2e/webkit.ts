/*
 * Drives the Linux build of Safari's engine over the WebDriver protocol, for journeys that need
 * its own behaviour. The safari fixture starts a virtual screen, then the driver on that screen,
 * then a session, and hands the test a user whose methods become HTTP commands. Searches go
 * through reach, which repeats them until the page is ready. The start fixture owns the processes
 * and kills them after the safari fixture has finished, so a last picture can still be taken.
 */
import { type ChildProcess, spawn, type SpawnOptions } from 'node:child_process';
import { once } from 'node:events';
import { mkdir, readdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { findProgram } from '../scripts/browser.ts';
import { clientOrigin, clientPort } from './addresses.ts';
import { expect, test as base } from './fixtures.ts';

/** How the driver's protocol marks a reference to an element. */
const REFERENCE = 'element-6066-11e4-a52e-4f735466cecf';
/**
 * The protocol's key code for Control. It stays pressed for the characters after it in the same
 * text, so this followed by v pastes.
 */
const CONTROL = '\uE009';
type Element = Record<typeof REFERENCE, string>;

/**
 * Paths are relative to the session, and the promise gives the value out of the reply's envelope.
 */
type Command = <T>(method: 'GET' | 'POST', path: string, body?: object) => Promise<T>;

/** A user of Safari, as far as a journey needs one. Every search waits until there is something to find. */
export class Safari {
  private readonly command: Command;
  private readonly folder: string;

  constructor(command: Command, folder: string) {
    this.command = command;
    this.folder = folder;
  }

  async open(address: string): Promise<void> {
    await this.command('POST', '/url', { url: clientOrigin + address });
  }

  /**
   * Without a text the first visible element that fits the selector is tapped, since any content
   * includes the empty string.
   */
  async tap(selector: string, text?: string): Promise<void> {
    await this.reach(selector, text, 'click', {});
  }

  /**
   * The keys are typed after what the field already holds. The search goes by the selector alone,
   * because an input has no text content.
   */
  async fill(selector: string, text: string): Promise<void> {
    await this.reach(selector, '', 'value', { text });
  }

  async see(selector: string, text: string): Promise<void> {
    await this.reach(selector, text);
  }

  /** What was copied last. Safari lets nobody but the user read it. */
  async paste(): Promise<string> {
    // A field is added to the page only to receive the paste, and its value is then read by a
    // script.
    await this.run(`document.body.insertAdjacentHTML('afterbegin', '<input id="pasted">')`);
    await this.fill('#pasted', `${CONTROL}v`);
    return this.run(`return document.getElementById('pasted').value`);
  }

  async resize(width: number, height = 844): Promise<void> {
    await this.command('POST', '/window/rect', { width, height });
  }

  async picture(): Promise<Buffer> {
    return Buffer.from(await this.command<string>('GET', '/screenshot'), 'base64');
  }

  async windows(): Promise<number> {
    return (await this.command<string[]>('GET', '/window/handles')).length;
  }

  savedFiles(): Promise<string[]> {
    return readdir(this.folder);
  }

  /** Tries again while there is nothing of the kind, or while another page still lies above it. */
  private async reach(selector: string, text = '', action?: string, body?: object): Promise<void> {
    // Each round looks the element up afresh, so one that was replaced or covered between search
    // and tap only costs another round. After 15 seconds the last failure is thrown.
    await expect(async () => {
      const element = await this.run<Element | null>(FIND, selector, text);
      expect(element, `${selector} ${text}`).not.toBeNull();
      if (action) await this.command('POST', `/element/${element![REFERENCE]}/${action}`, body);
    }).toPass({ timeout: 15_000, intervals: [100] });
  }

  private run<T>(script: string, ...args: string[]): Promise<T> {
    return this.command('POST', '/execute/sync', { script, args });
  }
}

/**
 * Runs inside the page as the body of a function, hence the arguments and the returns. The first
 * match in document order wins, so a selector that fits both a container and its child finds the
 * container.
 */
const FIND = `
  const [selector, text] = arguments;
  if (document.querySelector('.shield')) return null; // it takes the tap
  const fits = (element) => element.textContent.includes(text) && element.checkVisibility();
  return [...document.querySelectorAll(selector)].find(fits) ?? null;
`;

interface Fixtures {
  /** Starts a program that ends with the test. */
  start(program: string, words: string[], options: SpawnOptions): ChildProcess;
  safari: Safari;
}

/** Playwright drives only a build of its own of this engine; its makers' own driver comes with Linux. */
export const test = base.extend<Fixtures>({
  start: async ({}, use) => {
    const programs: ChildProcess[] = [];
    await use((...words) => {
      programs.push(spawn(...words));
      return programs.at(-1)!;
    });
    for (const program of programs) program.kill();
  },
  safari: async ({ start }, use, info) => {
    const [driver, screen] = [findProgram('WebKitWebDriver'), findProgram('Xvfb')];
    if (!driver || !screen) return info.skip(true, 'The engine of Safari is not installed.');

    // Each test has a home of its own, so downloads and browser settings do not mix between tests
    // that run side by side.
    const home = info.outputPath('home');
    const saved = join(home, 'saved');
    await mkdir(saved, { recursive: true });
    await mkdir(join(home, '.config/gtk-3.0'), { recursive: true });
    await writeFile(join(home, '.config/user-dirs.dirs'), 'XDG_DOWNLOAD_DIR="$HOME/saved"\n');
    await writeFile(join(home, '.config/gtk-3.0/settings.ini'), '[Settings]\ngtk-enable-animations=0\n');

    // The screen picks a free number itself and writes it to descriptor 3, the fourth entry of
    // stdio. A reply of "5" and a line break becomes the display ":5".
    const display = start(screen, ['-displayfd', '3'], { stdio: ['ignore', 'ignore', 'ignore', 'pipe'] });
    const [number] = (await once(display.stdio[3]!, 'data')) as [Buffer];
    // Workers that run at once have different parallel indexes, so four of them take four
    // neighbouring ports.
    const port = clientPort - 10_000 + info.parallelIndex;
    const env = { PATH: process.env['PATH'], HOME: home, DISPLAY: `:${String(number).trim()}`, TZ: 'Asia/Kolkata' };
    start(driver, [`--port=${port}`], { stdio: 'ignore', env });

    // The command reads this address at each call. It names the bare driver for the status and the
    // new session, and the session's own path from then on.
    let address = `http://127.0.0.1:${port}`;
    const command = async <T>(method: string, path: string, body?: object): Promise<T> => {
      const signal = AbortSignal.timeout(30_000);
      const reply = await fetch(address + path, { method, signal, body: body && JSON.stringify(body) });
      const { value } = (await reply.json()) as { value: T & { error?: string } };
      if (!reply.ok) throw new Error(`${path}: ${value.error}`);
      return value;
    };
    // Until the driver listens, fetch rejects; the catch turns that into another round.
    await expect.poll(() => command('GET', '/status').catch(() => undefined)).toBeTruthy();
    const { sessionId } = await command<{ sessionId: string }>('POST', '/session', { capabilities: {} });
    address += `/session/${sessionId}`;
    const safari = new Safari(command, saved);
    await safari.resize(390);
    await use(safari);

    if (info.status === info.expectedStatus) return;
    // If the browser is gone, an empty picture is attached and the test's own failure stays the
    // one reported.
    const body = await safari.picture().catch(() => '');
    await info.attach('where it ended', { body, contentType: 'image/png' });
  },
});
