import { sessionStore } from './session-store';

/** The tiles of the role's home page. */
export const menuTiles = () =>
  (sessionStore.getJson('menuList')?.[0]?.childMenus ?? []).flatMap((section) => section.childMenus ?? []);

/** Where a tile leads: the menu's addresses begin with dots, with a slash or with neither. */
export const addressOf = (menuUrl: string): string => `/${menuUrl.replace(/^[./]+/, '')}`;

/** Whether the role's menu grants a feature on the named entry. */
export function getMenuFeatures(feature: string, menuName: string): boolean {
  const entry = menuTiles()
    .filter((tile) => tile.menuName === menuName)
    .at(-1);
  return entry?.feature?.includes(feature) ?? false;
}
