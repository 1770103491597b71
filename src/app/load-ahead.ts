import type { Routes } from '@angular/router';
import { addressOf, menuTiles } from '../services/core/session/menu-gate';
import { quiet } from '../services/core/page/quiet';

interface Connection {
  saveData?: boolean;
  effectiveType?: string;
}

/**
 * After the first screen the others come one by one, whenever the browser has nothing better to do: first those that the
 * user's menu leads to.
 */
export async function loadAhead(routes: Routes): Promise<void> {
  await quiet();
  const tiles = menuTiles().map(({ menuUrl = '' }) => addressOf(menuUrl));
  await load(routes, '', (path) => tiles.some((tile) => `${tile}/`.startsWith(`${path}/`)));
  await load(routes, '', () => true);
  performance.mark('screens loaded ahead');
}

async function load(routes: Routes, parent: string, wanted: (path: string) => boolean): Promise<void> {
  const start = routes.find(({ path, redirectTo }) => path === '' && redirectTo)?.redirectTo;
  for (const route of routes) {
    const path = route.path ? `${parent}/${route.path}` : parent;
    if (!wanted(path) && route.path !== start) continue;
    let children = route.children;
    if (route.loadChildren || route.loadComponent) {
      await quiet();
      if (sparesNetwork()) return;
      const screen = Promise.all([route.loadChildren?.(), route.loadComponent?.()]);
      const [table] = await screen.catch(() => []); // lost on the way: it is asked for again when it is opened
      children ??= table as Routes | undefined;
    }
    await load(children ?? [], path, wanted);
  }
}

function sparesNetwork(): boolean {
  const { saveData, effectiveType } = (navigator as { connection?: Connection }).connection ?? {};
  return !!saveData || !!effectiveType?.includes('2g');
}
