import { sessionStore } from './session-store';

/** Whether the role's menu grants a feature on the named entry. */
export function getMenuFeatures(feature: string, menuName: string): boolean {
  const sections = sessionStore.getJson('menuList')?.[0]?.childMenus ?? [];
  const entry = sections
    .flatMap((section) => section.childMenus ?? [])
    .filter((tile) => tile.menuName === menuName)
    .at(-1);
  return entry?.feature?.includes(feature) ?? false;
}
