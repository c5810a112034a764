import type { DestroyRef } from '@angular/core';

/**
 * Tells a long list at every scroll, and at every change of size, how far it reaches above the top of its page and how
 * high that page is, in pixels. The first time once the page can scroll.
 */
export async function followScroll(
  list: HTMLElement,
  destroyRef: DestroyRef,
  moved: (above: number, height: number) => void,
): Promise<void> {
  const scroller = await list.closest('ion-content')?.getScrollElement();
  if (!scroller || destroyRef.destroyed) return;
  const follow = () =>
    moved(scroller.getBoundingClientRect().top - list.getBoundingClientRect().top, scroller.clientHeight);
  const resized = new ResizeObserver(follow);
  resized.observe(scroller);
  scroller.addEventListener('scroll', follow, { passive: true });
  destroyRef.onDestroy(() => {
    resized.disconnect();
    scroller.removeEventListener('scroll', follow);
  });
}
