/**
 * A row out of sight has the height that rows usually take until it is drawn. Whoever scrolls by the place of a row has
 * all of them drawn first, and scrolls again once their pictures and fonts have settled, which takes two frames.
 */
export function atRealHeights(list: HTMLElement | null, scroll: () => void): void {
  list?.style.setProperty('--row-visibility', 'visible');
  scroll();
  const settled = () => {
    scroll();
    // From here on the browser remembers the heights.
    list?.style.removeProperty('--row-visibility');
  };
  requestAnimationFrame(() => requestAnimationFrame(settled));
}
