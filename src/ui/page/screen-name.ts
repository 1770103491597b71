import { drawn } from '../../services/core/page/drawn';

const HEADINGS = 'h1, [role="heading"][aria-level="1"]';

/** The heading of a page that shows, or that of the shell round it. */
function headingOf(page: Element): HTMLElement | undefined {
  const headings = (place: Element) =>
    [...place.querySelectorAll<HTMLElement>(HEADINGS)].filter(({ offsetParent }) => offsetParent);
  let [found] = headings(page);
  for (let shell: Element | null | undefined = page; !found && shell;) {
    shell = shell.parentElement?.closest('.ion-page');
    if (shell) [found] = headings(shell).filter((heading) => heading.closest('.ion-page') === shell);
  }
  return found;
}

/**
 * The browser's tab, the list of pages and screen readers call the screen by its heading. It waits for the picture: asking
 * what shows would have the browser lay out the page twice.
 */
export async function nameScreen(page: Element | null): Promise<HTMLElement | undefined> {
  await drawn();
  const heading = page ? headingOf(page) : undefined;
  if (heading) document.title = `${heading.ariaLabel ?? heading.textContent.trim()} – KORDIN`;
  return heading;
}

/** Who does not see that the page has changed hears it: the focus goes to the new one's heading. */
export function announcePages(): void {
  // The event does not bubble, but it can be caught on its way down.
  document.addEventListener(
    'ionViewDidEnter',
    async ({ target }) => {
      const page = target as Element;
      const heading = await nameScreen(page);
      if (!heading || page.contains(document.activeElement)) return;
      heading.tabIndex = -1;
      heading.focus({ preventScroll: true });
    },
    true,
  );
}
