/**
 * Notes where on the screen the user is: at the element with the focus, or in the middle when that is out of sight.
 * Called after the page was drawn anew, the result scrolls back there: fields that come and go above must not push
 * away what is under the finger, and not every browser sees to that by itself.
 */
export function holdPlace(): () => void {
  const middle = () => document.elementFromPoint(innerWidth / 2, innerHeight / 2);
  const focused = document.activeElement;
  const element = focused && isInSight(focused) ? focused : middle();
  const scroll = element?.closest('ion-content')?.shadowRoot?.querySelector<HTMLElement>('[part=scroll]');
  if (!element || !scroll) return () => undefined;
  const { top } = element.getBoundingClientRect();
  scroll.style.overflowAnchor = 'none';
  return () => {
    if (element.isConnected) scroll.scrollTop += element.getBoundingClientRect().top - top;
    scroll.style.overflowAnchor = '';
  };
}

function isInSight(element: Element): boolean {
  const { top, bottom } = element.getBoundingClientRect();
  return element !== document.body && bottom > 0 && top < innerHeight;
}
