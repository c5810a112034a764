type Content = HTMLElement & { getScrollElement(): Promise<HTMLElement> };

/** Runs in the page: scrolls its content as fast as a finger does, for two seconds. */
export async function longestFrameOfScroll(page: string): Promise<number> {
  const content = document.querySelector<Content>(`${page} ion-content`)!;
  const list = await content.getScrollElement();
  let last = performance.now();
  let longest = 0;
  for (const end = last + 2000; last < end;) {
    list.scrollTop += 60;
    await new Promise(requestAnimationFrame);
    longest = Math.max(longest, performance.now() - last);
    last = performance.now();
  }
  return longest;
}
