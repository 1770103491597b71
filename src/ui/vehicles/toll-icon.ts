/** A toll plaza, for `addIcons({ toll })`: the icon set has none. */
export const toll =
  "data:image/svg+xml;utf8,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24' fill='none' stroke='currentColor' stroke-width='2' stroke-linecap='round' stroke-linejoin='round'><path d='M3 3.5h18V8H3zM5.5 8v13M18.5 8v13'/><path stroke-dasharray='2.6 2.6' stroke-linecap='butt' d='M5.5 15h13'/></svg>";
