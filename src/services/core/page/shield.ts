/** Nothing takes a tap for a moment: the second one of two would hit what has come in beneath the finger. */
export function shield(page: Element | null = document.body): void {
  const shield = document.createElement('div');
  shield.className = 'shield';
  page?.append(shield);
  setTimeout(() => shield.remove(), 400);
}
