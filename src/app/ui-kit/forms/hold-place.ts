/**
 * Notes where on the screen the element with the focus is. Called after the page was drawn anew, the result scrolls it
 * back there: fields that come and go above must not push it away, and not every browser sees to that by itself.
 */
export function holdPlace(): () => void {
  const element = document.activeElement;
  const scroll = element?.closest('ion-content')?.shadowRoot?.querySelector<HTMLElement>('[part=scroll]');
  if (!element || !scroll) return () => undefined;
  const { top } = element.getBoundingClientRect();
  scroll.style.overflowAnchor = 'none';
  return () => {
    if (element.isConnected) scroll.scrollTop += element.getBoundingClientRect().top - top;
    scroll.style.overflowAnchor = '';
  };
}
